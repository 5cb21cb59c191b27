using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Server.Tests;

public class CoreTests
{
    [Fact]
    public async Task Every_table_answers()
    {
        await using var server = await TestServer.Start();
        foreach (var table in DesignTables.All)
        {
            var reply = await server.Get(table.Path + "?designVersion=1&languageKey=en");
            Assert.StartsWith($"<{table.Root} version=", reply);
            Assert.Contains($"<{table.Element} ", reply);
        }
    }
}
