using System.Net;
using System.Net.WebSockets;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

public sealed class ServerHandlerTests
{
    /// <summary>
    /// A company's proxy refuses addresses on this machine and can't find a friend's, only those in the rest of the
    /// world.
    /// </summary>
    [Theory]
    [InlineData("http://127.0.0.1:5000", true)]
    [InlineData("http://localhost:5000", true)]
    [InlineData("wss://192.168.1.5:4747/1/app/key", true)]
    [InlineData("https://10.0.0.7", true)]
    [InlineData("https://172.16.0.1", true)]
    [InlineData("https://172.31.255.1", true)]
    [InlineData("https://100.64.3.2", true)]
    [InlineData("https://172.32.0.1", false)]
    [InlineData("https://100.128.0.1", false)]
    [InlineData("https://192.169.1.5", false)]
    [InlineData("https://10.example.org", false)]
    [InlineData("https://[2001:db8::10]", false)]
    public void Nearby_addresses_need_no_proxy(string address, bool isNear) =>
        Assert.Equal(isNear, ServerAddress.IsNear(new Uri(address)));

    [Fact]
    public async Task Only_distant_addresses_go_through_the_proxy()
    {
        using var game = new TestGame();
        using var server = Listen(out var near);
        using var proxy = Listen(out var address);
        using var http =
            new HttpClient(new ServerHandler(() => new SocketsHttpHandler { Proxy = new WebProxy(address) }));
        var answer = http.GetAsync(near);
        (await server.GetContextAsync()).Response.Close();
        Assert.Equal(HttpStatusCode.OK, (await answer).StatusCode);
        // The proxy answers, but doesn't know the address.
        Assert.Equal(HttpStatusCode.NotFound, (await http.GetAsync(new Uri("http://game.example/"))).StatusCode);
    }

    /// <summary>
    /// Old connections swallow everything once this machine has another address; until then they save time on the way
    /// to a distant server.
    /// </summary>
    [Fact]
    public async Task A_change_of_address_leads_to_new_connections()
    {
        using var game = new TestGame();
        using var server = Listen(out var address);
        using var handler = new ServerHandler();
        using var http = new HttpClient(handler, disposeHandler: false);
        var first = await PortOfCall();
        Assert.Equal(first, await PortOfCall());
        handler.RenewInvokers();
        Assert.NotEqual(first, await PortOfCall());

        async Task<int> PortOfCall()
        {
            var answer = http.GetStringAsync(address);
            var call = await server.GetContextAsync();
            call.Response.ContentLength64 = 0;
            call.Response.Close();
            await answer;
            return call.Request.RemoteEndPoint.Port;
        }
    }

    /// <summary>A server could send the game to the router in the player's home.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Redirects_to_another_address_arent_followed(bool isSocket)
    {
        using var game = new TestGame();
        using var server = Listen(out var address);
        using var router = Listen(out var home);
        var visit = router.GetContextAsync();
        using var http = new HttpClient(new ServerHandler());
        var socket = isSocket ? new TextSocket(address.AbsoluteUri) : null;
        var answer = isSocket ? Task.CompletedTask : http.GetAsync(address);
        var call = await server.GetContextAsync();
        call.Response.Redirect(home.AbsoluteUri);
        call.Response.Close();
        while (!visit.IsCompleted && !(answer.IsCompleted && socket is null or { IsOver: true })) await Task.Delay(5);
        Assert.False(visit.IsCompleted);
    }

    /// <summary>
    /// It would fill the memory, and keep the game reading. What the game has heard no longer counts.
    /// </summary>
    [Fact]
    public async Task A_server_that_never_stops_sending_is_cut_off()
    {
        using var game = new TestGame();
        using var server = Listen(out var address);
        var socket = new TextSocket(address.AbsoluteUri);
        using var talk = (await (await server.GetContextAsync()).AcceptWebSocketAsync(subProtocol: null)).WebSocket;
        for (var (said, taken) = (1, 0); said <= 10_000; said++)
        {
            await Say();
            while (said % 1000 == 0 && taken < said && !socket.IsOver)
            {
                if (socket.Take() != null) taken++;
            }
        }
        Assert.True(socket.IsOpen);
        for (var said = 0; !socket.IsOver && said < 100_000; said++) await Say();
        Assert.True(socket.IsOver);
        var heard = 0;
        while (socket.Take() != null) heard++;
        Assert.InRange(heard, 1000, 10_000);

        Task Say() => Record.ExceptionAsync(() => talk.SendAsync("{}"u8.ToArray(), WebSocketMessageType.Text,
            endOfMessage: true, CancellationToken.None));
    }

    private static HttpListener Listen(out Uri address)
    {
        var listener = new HttpListener();
        address = new Uri($"http://127.0.0.1:{FreePort.Next()}/");
        listener.Prefixes.Add(address.AbsoluteUri);
        listener.Start();
        return listener;
    }
}
