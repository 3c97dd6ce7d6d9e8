"""What the designs say until people type their own words: six nodes each, from a talk on a village's water."""

# Icon, title, body
RAIN = [
    ("Rain", "Collect", "Catch the rain from every roof"),
    ("Filter", "Filter", "Keep leaves and sand out"),
    ("Tank", "Store", "Fill the tanks before summer"),
    ("Pump", "Pump", "Lift it to every floor"),
    ("Tap", "Use", "Take what the day needs"),
    ("Recycle", "Reuse", "Give the rest to the garden"),
]
REPAIR = [
    ("Alert", "Spot", "A meter runs all night"),
    ("Phone", "Call", "The app tells the owner"),
    ("Search", "Find", "We listen along the pipe"),
    ("Wrench", "Mend", "Most take one visit"),
    ("Gauge", "Test", "A day at full flow"),
    ("Check", "Close", "The bill is put right"),
]
SUPPLY = [
    ("Mountains", "Spring", "High on the ridge"),
    ("Flask", "Works", "Tested every hour"),
    ("Tank", "Tower", "Holds two days"),
    ("Pipe", "Mains", "31 km of pipe"),
    ("Meter", "Meter", "Read by radio"),
    ("Tap", "Tap", "In 1,240 homes"),
]
PARTNERS = [
    ("Home", "Homes", "Use less at the peak"),
    ("Grain", "Farms", "Water the fields by night"),
    ("People", "Council", "Renews the oldest mains"),
    ("Bulb", "Schools", "Teach the water cycle"),
    ("Cart", "Shops", "Stock what saves water"),
    ("Fish", "Anglers", "Watch the river's level"),
]
HABITS = [
    ("Shower", "Shorter showers", "A minute less saves 9 litres"),
    ("Laundry", "Full machines", "Two half loads take a third more"),
    ("Toilet", "The small flush", "It does the job with 3 litres"),
    ("Flower", "Evening watering", "The noon sun steals half"),
    ("Wrench", "No dripping taps", "One drip fills a bath each week"),
    ("CarWash", "Bucket, not hose", "A clean car for 20 litres"),
]
GOALS = [
    ("Meter", "Measure", "A meter in every home"),
    ("Search", "Find", "Every leak within a week"),
    ("Pipe", "Renew", "The oldest tenth of pipes"),
    ("Rain", "Harvest", "Rain for all the gardens"),
    ("Recycle", "Reuse", "Grey water in new houses"),
    ("Trophy", "Arrive", "100 litres a head a day"),
]
NEEDS = [
    ("Pool", "Pleasure", "Pools and lawns go first"),
    ("Car", "Washing cars", "Only from a bucket"),
    ("Carrot", "Growing food", "In the evening, by can"),
    ("Laundry", "Clean clothes", "Full loads at any time"),
    ("Shower", "Hygiene", "Never restricted"),
    ("Glass", "Drinking", "Guaranteed, come what may"),
]
CYCLE = [
    ("Sun", "Warmth", "The sun lifts the sea"),
    ("Cloud", "Clouds", "They drift inland"),
    ("Rain", "Rain", "840 mm in a year"),
    ("Mountains", "Springs", "The ridge gives it back"),
    ("Home", "Homes", "We borrow a little"),
    ("Waves", "River", "It returns, cleaned"),
]
USES = [
    ("Shower", "Shower", "46 litres a day"),
    ("Toilet", "Toilet", "33 litres a day"),
    ("Laundry", "Laundry", "18 litres a day"),
    ("Cutlery", "Kitchen", "12 litres a day"),
    ("Flower", "Garden", "9 litres a day"),
    ("Broom", "Cleaning", "6 litres a day"),
]
CARE = [
    ("Pine", "Protect", "Woods at the spring"),
    ("Flask", "Test", "Six samples a day"),
    ("Pipe", "Maintain", "A kilometre a year"),
    ("Meter", "Measure", "Every litre counted"),
    ("Talk", "Advise", "A visit on request"),
    ("Waves", "Return", "Clean to the river"),
]
SEASON = [
    ("Rain", "Fill", "November to February"),
    ("Wrench", "Repair", "March and April"),
    ("Megaphone", "Prepare", "May"),
    ("Sun", "Save", "June to August"),
    ("Clipboard", "Review", "September"),
    ("Calendar", "Plan", "October"),
]

# Icon, title, before, after
SAVINGS = [
    ("Shower", "Shower", "58 →", "46 L"),
    ("Toilet", "Toilet", "41 →", "33 L"),
    ("Laundry", "Laundry", "22 →", "18 L"),
    ("Cutlery", "Kitchen", "15 →", "12 L"),
    ("Flower", "Garden", "16 →", "9 L"),
    ("Broom", "Cleaning", "8 →", "6 L"),
]
# Icon, then, now
CHANGES = [
    ("Meter", "Read once a year", "Read every hour"),
    ("Receipt", "Bills by estimate", "Bills by the litre"),
    ("Search", "Leaks ran for months", "Leaks are found in days"),
    ("Phone", "Notices came by post", "Warnings reach the phone"),
    ("Flower", "Gardens drank tap water", "Gardens live on rain"),
    ("Pump", "Pumps ran all day", "Pumps follow the sun"),
]

# Title, body
CAMPAIGN = [
    ("1,240 invited", "Every home had a letter"),
    ("930 replied", "Three in four"),
    ("710 visited", "A check of all taps"),
    ("540 refitted", "New heads and valves"),
    ("410 saving", "A tenth less, or better"),
    ("260 for good", "Still so after a year"),
]
AGENDA = [
    ("The year behind us", "Rain, use and losses"),
    ("What it cost", "Accounts and the tariff"),
    ("The new tower", "Plans and dates"),
    ("Summer rules", "What changes in June"),
    ("Your questions", "Twenty minutes"),
    ("The vote", "One voice for each home"),
]
PROMISES = ["Clean water at every tap, every day", "No bill rises faster than prices", "A reported leak is seen within a day",
            "Every result of the lab is public", "Nobody is cut off for being poor", "Each member has one vote"]
# Year, title, body
HISTORY = [
    ("1908", "First well", "Dug on the green"),
    ("1934", "The tower", "Water for every street"),
    ("1967", "Filter works", "Clear after any storm"),
    ("1995", "Our own", "We buy the network"),
    ("2021", "Smart meters", "Homes see their use"),
    ("2030", "Reservoir", "A summer in store"),
]
# Icon, name, role
TEAM = [
    ("Megaphone", "Maren", "Chair"),
    ("Wrench", "Kofi", "Network"),
    ("Calculator", "Ilse", "Accounts"),
    ("Meter", "Tom", "Meters"),
    ("Flask", "Amara", "Quality"),
    ("Talk", "Yuna", "Members"),
]

# Icon, value, suffix, body
FIGURES = [
    ("Home", "1,240", "", "homes on the network"),
    ("Drop", "124", " L", "a head each day"),
    ("Pipe", "31", " km", "of mains in the ground"),
    ("Wrench", "86", "", "leaks mended this year"),
    ("Flask", "2,190", "", "samples, all of them clean"),
    ("TrendDown", "16", "%", "less used than in 2021"),
]
# Value, body
READINGS = [("3,412", "Mill Lane"), ("2,875", "Orchard Row"), ("1,960", "Quay Street"), ("1,538", "Hill View"), ("1,207", "The Green"),
            ("1,094", "Church Walk")]
LEVELS = [(82, "Ridge reservoir"), (64, "The tower"), (71, "Mill pond"), (38, "North well"), (90, "School cistern"), (27, "Quay tank")]
SHARES = [(94, "have a smart meter"), (72, "use the app"), (58, "collect rain"), (45, "have a dual flush"), (31, "water by drip"),
          (12, "reuse grey water")]
# Icon, how many of ten, body
TENTHS = [("Home", 9, "Have a smart meter"), ("Phone", 7, "Use the app"), ("Barrel", 6, "Collect rain"), ("Toilet", 5, "Have a dual flush"),
          ("Flower", 3, "Water by drip"), ("Recycle", 1, "Reuse grey water")]
