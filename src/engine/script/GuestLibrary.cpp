// The functions of Lua's own libraries that may run for ever inside of C, where no steps are counted. Scripts from
// outside get these in their place: whatever goes round in them is counted, like all else that such scripts do.
#include "engine/script/Binding.h"

const char* const detail::kGuestLibrary = R"lua(
local byte, char, sub, find, gsub, rep = string.byte, string.char, string.sub, string.find, string.gsub, string.rep
local pcall, concat, pack, unpack, sort = pcall, table.concat, table.pack, table.unpack, table.sort

-- ---------------------------------------------------------------- what fails since its steps are used up
-- Lua would go on with it, without counting: with its handler, and with what it has to close.

function xpcall(f, handler, ...)
  local results = pack(pcall(f, ...))
  if results[1] then return unpack(results, 1, results.n) end
  return false, handler(results[2])
end

local create, resume = coroutine.create, coroutine.resume
function coroutine.wrap(f)
  local own = create(f)
  local function check(isFine, ...)
    if not isFine then error(..., 0) end
    return ...
  end
  return function(...) return check(resume(own, ...)) end
end

-- ---------------------------------------------------------------- tables

function table.insert(list, ...)
  local size, given, at, value = #list, select("#", ...), ...
  if given == 1 then at, value = size + 1, at end
  if given < 1 or given > 2 then error("wrong number of arguments to 'insert'", 2) end
  if at < 1 or at > size + 1 then error("bad argument #2 to 'insert' (position out of bounds)", 2) end
  for i = size, at, -1 do list[i + 1] = list[i] end
  list[at] = value
end

function table.remove(list, at)
  local size = #list
  at = at or size
  if at ~= size and (at < 1 or at > size + 1) then error("bad argument #2 to 'remove' (position out of bounds)", 2) end
  local removed = list[at]
  for i = at, size - 1 do list[i] = list[i + 1] end
  list[math.max(at, size)] = nil
  return removed
end

function table.move(from, first, last, to, other)
  other = other or from
  local further = to - first
  if further > 0 and other == from then  -- what lies in the way has to move first
    for i = last, first, -1 do other[i + further] = from[i] end
  else
    for i = first, last do other[i + further] = from[i] end
  end
  return other
end

function table.sort(list, less) sort(list, less or function(a, b) return a < b end) end

-- ---------------------------------------------------------------- texts and patterns

function string.rep(text, count, between)
  return rep(text, #(text .. (between or "")) > 0 and count or 0, between)
end

-- Which bytes an item of a pattern means, like "%a" or "[^x]"; -1 is the end.
local function bytesOf(item)
  return setmetatable({[-1] = false}, {__index = function(known, c)
    known[c] = find(char(c), "^" .. item .. "()") ~= nil
    return known[c]
  end})
end

local function itemEnd(pattern, at)
  local c = sub(pattern, at, at)
  if c == "%" and at == #pattern then error("malformed pattern (ends with '%')", 0) end
  if c ~= "[" then return at + (c == "%" and 2 or 1) end
  at = at + (sub(pattern, at + 1, at + 1) == "^" and 2 or 1)
  repeat
    at = at + (sub(pattern, at, at) == "%" and 2 or 1)
    if at > #pattern then error("malformed pattern (missing ']')", 0) end
  until sub(pattern, at, at) == "]"
  return at + 1
end

local least, most = {["+"] = 1, ["*"] = 0, ["?"] = 0}, {["+"] = math.huge, ["*"] = math.huge, ["?"] = 1}

-- What stands at `at` in a pattern and behind it, as a function of a text and a place there: it gives where the match
-- ends. `caught` has for each capture where it begins and, below zero, where it ends: 0 if only the place counts.
local function compile(pattern, at, captures, open)
  local c, following = sub(pattern, at, at), sub(pattern, at + 1, at + 1)
  local function rest(length) return compile(pattern, at + length, captures, open) end

  if c == "" or c == "$" and following == "" then
    if #open > 0 then error("unfinished capture", 0) end
    return function(text, place) return (c == "" or place > #text) and place end
  elseif c == "(" then
    local own = captures.count + 1
    captures.count = own
    if following ~= ")" then open[#open + 1] = own end
    local goOn = rest(following == ")" and 2 or 1)
    return function(text, place, caught)
      caught[own], caught[-own] = place, 0
      return goOn(text, place, caught)
    end
  elseif c == ")" then
    local own, goOn = table.remove(open) or error("invalid pattern capture", 0), rest(1)
    return function(text, place, caught)
      caught[-own] = place
      return goOn(text, place, caught)
    end
  elseif c == "%" and find(following, "%d") then
    local own, goOn = tonumber(following), rest(2)
    if own < 1 or own > captures.count then error("invalid capture index %" .. own, 0) end
    return function(text, place, caught)
      local part = sub(text, caught[own], caught[-own] - 1)
      if sub(text, place, place + #part - 1) == part then return goOn(text, place + #part, caught) end
    end
  elseif c == "%" and following == "b" then
    local first, last = byte(pattern, at + 2, at + 3)
    if not last then error("malformed pattern (missing arguments to '%b')", 0) end
    local goOn = rest(4)
    return function(text, place, caught)
      if byte(text, place) ~= first then return end
      local depth = 1
      for i = place + 1, #text do
        local now = byte(text, i)
        depth = depth + (now == last and -1 or now == first and 1 or 0)
        if depth == 0 then return goOn(text, i + 1, caught) end
      end
    end
  elseif c == "%" and following == "f" then
    if sub(pattern, at + 2, at + 2) ~= "[" then error("missing '[' after '%f' in pattern", 0) end
    local last = itemEnd(pattern, at + 2)
    local is, goOn = bytesOf(sub(pattern, at + 2, last - 1)), rest(last - at)
    return function(text, place, caught)
      if not is[byte(text, place - 1) or 0] and is[byte(text, place) or 0] then return goOn(text, place, caught) end
    end
  end

  local last = itemEnd(pattern, at)
  local is, sign = bytesOf(sub(pattern, at, last - 1)), sub(pattern, last, last)
  if sign == "-" then
    local goOn = rest(last + 1 - at)
    return function(text, place, caught)
      while true do
        local found = goOn(text, place, caught)
        if found or not is[byte(text, place) or -1] then return found end
        place = place + 1
      end
    end
  end
  local low, high, goOn = least[sign] or 1, most[sign] or 1, rest(last - at + (least[sign] and 1 or 0))
  return function(text, place, caught)
    local furthest = place
    while furthest < place + high and is[byte(text, furthest) or -1] do furthest = furthest + 1 end
    for i = furthest, place + low, -1 do
      local found = goOn(text, i, caught)
      if found then return found end
    end
  end
end

-- Gives one match after the other: where it begins and ends, and a list of what it has caught.
local function matches(text, pattern, at, mayBeAnchored)
  local isAnchored, captures = mayBeAnchored and byte(pattern) == 94, {count = 0}
  local match, lastEnd = compile(pattern, isAnchored and 2 or 1, captures, {}), nil
  text = text .. ""  -- it may be a number
  at = not at and 1 or at < 0 and math.max(#text + at + 1, 1) or math.max(at, 1)
  return function()
    while at <= #text + 1 do
      local first, caught = at, {}
      local last = match(text, at, caught)
      at = at + 1
      if last and last ~= lastEnd then
        at, lastEnd = isAnchored and #text + 2 or last, last
        local parts = {}
        for i = 1, captures.count do
          parts[i] = caught[-i] == 0 and caught[i] or sub(text, caught[i], caught[-i] - 1)
        end
        return first, last, parts
      end
      if isAnchored then return end
    end
  end
end

-- Without captures the whole match counts as one.
local function results(text, first, last, parts)
  if not first then return nil end
  return parts[1] or sub(text, first, last - 1), unpack(parts, 2)
end

function string.find(text, pattern, at, isPlain)
  if isPlain then pattern = gsub(pattern, "%W", "%%%0") end
  local first, last, parts = matches(text, pattern, at, true)()
  if not first then return nil end
  return first, last - 1, unpack(parts)
end

function string.match(text, pattern, at) return results(text, matches(text, pattern, at, true)()) end

function string.gmatch(text, pattern, at)
  local following = matches(text, pattern, at)
  return function() return results(text, following()) end
end

function string.gsub(text, pattern, by, most)
  local kind, pieces, copied, count = type(by), {}, 1, 0
  local following = matches(text, pattern, 1, true)
  while not most or count < most do
    local first, last, parts = following()
    if not first then break end
    local whole, piece = sub(text, first, last - 1), nil
    if kind == "function" then
      piece = by(results(text, first, last, parts))
    elseif kind == "table" then
      piece = by[parts[1] or whole]
    else
      piece = gsub(by, "%%(.?)", function(c)
        return c == "%" and c or (c == "0" or c == "1" and not parts[1]) and whole or parts[tonumber(c)] or
          error("invalid use of '%' in replacement string", 0)
      end)
    end
    pieces[#pieces + 1] = sub(text, copied, first - 1)
    pieces[#pieces + 1] = piece or whole
    copied, count = last, count + 1
  end
  pieces[#pieces + 1] = sub(text, copied)
  return concat(pieces), count
end

collectgarbage, warn = nil, nil
)lua";
