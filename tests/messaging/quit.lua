-- A program that ends while connections begin ends well: their threads outlast the main one.
login()
local params = Loader.ScriptableConfigLoader("AVParams")
local host, port = params.RealtimeServer:match("(.*):(%d+)")
local clients = {}
for i = 1, 20 do
  clients[i] = MessageClient()
  clients[i].Host, clients[i].Port, clients[i].Certificate = host, tonumber(port), params.Certificate
  clients[i]:Login("nobody_1", function() end)
end
wait(NextFrame)
done()
