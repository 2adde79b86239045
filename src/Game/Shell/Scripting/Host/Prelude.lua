-- The scripts' side of the bridge to the client. Errors that the client returns are raised here.
local mark, find, class, read, live, forget, count, describe, same, folder = ...

-- Removes "newproxy" and "ffi", with which scripts could define finalisers, whose errors would be raised in the middle of the client's work.
newproxy, package.loaded.ffi, package.preload.ffi = nil
-- The just-in-time compiler needs memory near the program; where it gets none, it keeps trying and slows everything down.
if jit then jit.off() end

local function check(a, ...)
  if a == mark then error(...) end
  return a, ...
end

local function checked(f)
  return function(...) return check(f(...)) end
end

-- Makes the metatable for a class or for its objects. The client is asked only once for each member.
local function make(face, hasItems)
  local methods, getters, setters = {}, {}, {}
  local meta = { __gc = forget, __len = checked(count), __tostring = checked(describe), __eq = checked(same) }

  function meta.__index(thing, name)
    local method = methods[name]
    if method ~= nil then return method end
    local get = getters[name]
    if get then return check(get(thing)) end
    if hasItems and type(name) == "number" then return meta.__index(thing, "get_Item")(thing, name) end
    local kind, found, level = find(face, name, false)
    if kind == mark then error(found, level) end
    if kind == "get" then
      getters[name] = found
      return check(found(thing))
    end
    methods[name] = kind == "call" and checked(found) or found
    return methods[name]
  end

  function meta.__newindex(thing, name, value)
    local set = setters[name]
    if set then return check(set(thing, value)) end
    if hasItems and type(name) == "number" then return meta.__index(thing, "set_Item")(thing, name, value) end
    local kind, found, level = find(face, name, true)
    if kind == mark then error(found, level) end
    setters[name] = found
    return check(found(thing, value))
  end

  return meta
end

-- Loads a panel's script on first use: the modules MailPanel and MailCtrl are in the file Panels/Mail.
local function panel(name)
  local file = "Panels/" .. (name:match("^(%w+)Panel$") or name:match("^(%w+)Ctrl$") or "")
  if package.loaded[file] or not check(read(file)) then return nil end
  require(file)
  return rawget(_G, name)
end

setmetatable(_G, { __index = function(_, name)
  if type(name) ~= "string" then return nil end
  local found = class(name)
  rawset(_G, name, found)
  return found or panel(name)
end })

-- Calls a function of a module by name. The function may be inherited, hence no rawget on the module.
local function call(module, name, ...)
  local f = rawget(_G, module) or panel(module)
  if name and f then f = f[name] end
  if f == nil then return mark end
  return f(...)
end

local function trace(why)
  if type(why) == "string" and not why:find("\nstack traceback:", 1, true) then return debug.traceback(why, 2) end
  return why
end

function print(...)
  local words = { ... }
  for i = 1, select("#", ...) do words[i] = tostring(words[i]) end
  local line = table.concat(words, "\t")
  Log.Information(line)
  -- The terminal shows only errors and warnings of the log.
  io.stderr:write(line, "\n")
end

-- Returns an object of the client, or nil when it has been destroyed.
Live = checked(live)

-- "require" takes scripts from the client, and native libraries from the system or the program's folder.
package.loaders[2] = function(name)
  local path = name:gsub("%.", "/")
  local text = check(read(path))
  if not text then return "\n\tthere is no script " .. path end
  if text:byte() == 27 then error(path .. " is not a text", 0) end
  local chunk, why = loadstring(text, "@" .. path .. ".lua")
  return chunk or error(why, 0)
end
package.cpath = package.cpath:gsub("%./%?%.so;?", "") .. ";" .. folder .. "?.so;" .. folder .. "?.dll"

-- Encodes and decodes protocol messages. Scripts handle a decoded message as a C# object, not as a Lua table.
package.preload.pb = function()
  return {
    encode = function(record) return LuaProto.Encode(record) end,
    decode = function(name, body) return LuaProto.Decode(name, body) end,
  }
end

for _, library in ipairs { "pb", "sproto.core", "protobuf.c", "lpeg", "bit", "socket.core", "cjson", "cjson.safe" } do
  pcall(require, library)
end

-- Listeners that run in each frame.
local time, realTime = 0, 0

local function beat()
  local listeners = {}
  local function without(f, self)
    local rest = {}
    for _, listener in ipairs(listeners) do
      if listener.f ~= f or listener.self ~= self then rest[#rest + 1] = listener end
    end
    return rest
  end
  return {
    Add = function(_, f, self)
      listeners = without(f, self)
      listeners[#listeners + 1] = { f = f, self = self, run = function()
        if self == nil then f(time, realTime) else f(self, time, realTime) end
      end }
    end,
    Remove = function(_, f, self) listeners = without(f, self) end,
    -- An error in a listener is logged, and the listener stays. Listeners added or removed meanwhile count from the next frame.
    Run = function()
      for _, listener in ipairs(listeners) do
        local ok, why = xpcall(listener.run, trace)
        if not ok then Log.Error(tostring(why)) end
      end
    end,
  }
end

FixedUpdateBeat, UpdateBeat, LateUpdateBeat = beat(), beat(), beat()

local function frame(...)
  time, realTime = ...
  FixedUpdateBeat.Run()
  UpdateBeat.Run()
end

-- Lets any coroutine wait. A routine of the engine resumes it.
local waiting = setmetatable({}, { __mode = "k" })

local function wait(what)
  local routine = coroutine.running()
  if not routine then error("only a coroutine can wait", 3) end
  waiting[routine] = LuaManager.Wake(what, function()
    waiting[routine] = nil
    local ok, why = coroutine.resume(routine)
    if not ok then error(debug.traceback(routine, why), 0) end
  end)
  return coroutine.yield()
end

function WaitForSeconds(seconds) wait(seconds) end
function WaitForFixedStep() wait(nil) end
function WaitForFrameEnd() wait(Routine.FrameEnd) end
function Yield(routine) wait(routine) end

function StopRoutine(routine)
  if not waiting[routine] then return end
  waiting[routine]:Stop()
  waiting[routine] = nil
end

local known = setmetatable({}, { __mode = "v" })
return trace, call, make, known, frame, LateUpdateBeat.Run
