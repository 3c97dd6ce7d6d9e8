// Makes this area's library until its first source lands, which replaces this file.
