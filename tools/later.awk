# Lists the classes that still answer through Later.Answer, with the number of places in each.
/^ *\/\// { next }
{ indent = match($0, /[^ ]/) }
/^ *}/ { delete class[indent] }
match($0, /(^|[ (])(class|struct|record|interface) +[A-Z][A-Za-z0-9_]*/) {
  name = substr($0, RSTART, RLENGTH)
  sub(/.* /, "", name)
  class[indent] = name
}
/Later\.Answer/ {
  for (i = indent; i > 0 && !(i in class); i--);
  places[class[i]]++
  sum++
}
# Closed on the line that opened it.
/[;}] *$/ && name != "" { delete class[indent] }
{ name = "" }
END {
  print "Answered later: " sum + 0
  for (c in places) print "  " c " " places[c] | "sort"
}
