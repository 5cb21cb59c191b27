using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class PaymentTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly WebStub server;
    private WebAnswer answer = "<Reply />";

    public PaymentTests()
    {
        StageScene.Make();
        server = new WebStub(_ => answer);
        ServerAddress.Current = server.Url;
        UserManager.Instance.user.Credits = 10;
    }

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    private static string Shown => string.Join('\n', World.Current.FindAll<Label>().Select(static label => label.Text));

    [Fact]
    public void A_player_who_cant_afford_something_is_told_and_pays_nothing()
    {
        SharedManager.ConvertVorazirToSupplies(100, 11.ToVorazirObject(),
            new(World.Current.FindAll<StageScene>()[0].Object, static _ => Assert.Fail("Nothing was bought.")));
        game.Frames(5, 0.1);
        Assert.Contains("Not enough Vorazir", Shown);
        Assert.Empty(server.Calls);
    }

    [Theory]
    [InlineData("""<ConvertVorazirToItem><User Id="1" Credits="4" /></ConvertVorazirToItem>""", "", 4)]
    [InlineData("""<ConvertVorazirToItem errorMessage="Sold out."><User Id="1" Credits="4" /></ConvertVorazirToItem>""",
        "Sold out.", 10)]
    public void A_purchase_ends_the_wait_and_a_refused_one_costs_nothing(string reply, string failure, int credits)
    {
        answer = reply;
        ServerPurchase? result = null;
        SharedManager.ConvertVorazirToResource(50.ToMineralObject(), 10.ToVorazirObject(),
            new(World.Current.FindAll<StageScene>()[0].Object, purchase => result = purchase));
        Assert.True(AlertController.IsEnforcedAlertOpen());
        game.Until(() => result != null);
        Assert.Equal((failure, credits, false),
            (result!.error?.Message ?? "", UserManager.Vorazir, AlertController.IsEnforcedAlertOpen()));
        Assert.Equal("itemDesignId=3&itemQuantity=50&accessToken=", server.Calls.Single().Body);
    }

    [Theory]
    [InlineData("""<SpeedUpShipHp errorMessage="No." />""", 10, 20),
        InlineData("""<SpeedUpShipHp><User Credits="3" /></SpeedUpShipHp>""", 3, 50)]
    public void A_refused_repair_leaves_hull_and_credits(string reply, int credits, int hull)
    {
        answer = reply;
        Designs.Current.Add(static _ => new ShipDesign { ShipDesignId = 1, ServerHp = 50 });
        ShipManager.Instance.ResetPlayerShip(
            new QVMainShip { ShipDesignId = 1, Hp = 20, UpdateDate = Clock.Current.Utc });
        bool? repaired = null;
        SharedManager.RepairShip(7.ToVorazirObject(),
            new(World.Current.FindAll<StageScene>()[0].Object, (_, success, _, _) => repaired = success));
        game.Until(() => repaired != null);
        Assert.Equal((credits, hull), (UserManager.Vorazir, (int)ShipManager.Instance.PlayerShip!.ShipCurrentHP));
    }
}
