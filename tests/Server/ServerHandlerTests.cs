using System.Net;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

public sealed class ServerHandlerTests
{
    /// <summary>
    /// Old connections swallow everything once this machine has
    /// another address; until then they save the way to a far server.
    /// </summary>
    [Fact]
    public async Task Another_address_begins_new_connections()
    {
        using var game = new TestGame();
        using var server = new HttpListener();
        var address = $"http://127.0.0.1:{FreePort.Next()}/";
        server.Prefixes.Add(address);
        server.Start();
        using var way = new ServerHandler();
        using var http = new HttpClient(way, disposeHandler: false);
        var first = await PortOfCall();
        Assert.Equal(first, await PortOfCall());
        way.BeginAnew();
        Assert.NotEqual(first, await PortOfCall());

        async Task<int> PortOfCall()
        {
            var answer = http.GetStringAsync(new Uri(address));
            var call = await server.GetContextAsync();
            call.Response.ContentLength64 = 0;
            call.Response.Close();
            await answer;
            return call.Request.RemoteEndPoint.Port;
        }
    }
}
