using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>Two members of one fleet who play at once.</summary>
public sealed class MatesTests : IDisposable
{
    private readonly HomeGame ada = new(), brann;
    private readonly int adasId;

    public MatesTests()
    {
        (var fleet, adasId) = Enlist(ada, AllianceMembership.FleetAdmiral, 0);
        brann = new HomeGame(on: ada);
        Enlist(brann, AllianceMembership.Major, fleet);
    }

    public void Dispose()
    {
        brann.Dispose();
        ada.Dispose();
    }

    [Fact]
    public void One_members_gifts_are_seen_by_the_other_at_the_starbase()
    {
        using (brann.Turn()) LookAtStarbase(brann);
        using (ada.Turn())
        {
            ada.Give("vorazir:50|item:60x10");
            AllianceMenuPanel.Open(AllianceManager.Instance.PlayerQvAlliance!);
            ada.Settle();
            Donate(3);
            MenuPanelController.CloseAllMenuPanels();
            ada.Click("Items");
            ada.Click(ada.Hud.dictEquipmentInventory[
                ShipManager.Instance.PlayerShip!.GetItemByItemDesignId(60)!.ItemId].Object);
            Donate(2);
        }
        using (brann.Turn())
        {
            brann.HearNews();
            Assert.Equal(("3", "40"), (Panel.vorazirText.Text, Panel.supplyText.Text));
        }

        void Donate(int amount)
        {
            ada.Click("Donate");
            for (var i = 0; i < amount; i++) ada.Click("more");
            ada.Click(World.Current.Find<DonationMenuPanel>()!.confirmButton.Object);
        }
    }

    /// <summary>The second one gets it, too, and the first one's wish to hear no more also applies at home.</summary>
    [Fact]
    public void Each_member_gets_each_tip_aboard()
    {
        foreach (var member in (HomeGame[])[brann, ada])
        {
            using var turn = member.Turn();
            member.ForgetTips();
            member.GoAboard();
            TutorialTips.ShowTip(TutorialTip.FleetWar);
            member.Game.Until(static () => TutorialTips.showingTip);
            TutorialTips.SkipTips();
            member.Settle();
            SharedManager.ForceRestart();
            member.Game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
            member.ArriveAtHome();
            Assert.Equal((false, true),
                (UserManager.stationLogin, TutorialTips.CheckTutorialTip(TutorialTip.Starbase)));
        }
    }

    /// <summary>
    /// Nothing that the rank doesn't allow is shown as done, and the visit goes on. Players blocked at home stay
    /// blocked.
    /// </summary>
    [Fact]
    public void Aboard_the_players_rank_decides_and_blocked_players_stay_blocked()
    {
        using var turn = brann.Turn();
        UserManager.Instance.BlockUser(adasId, 0, "Ada");
        brann.Settle();
        LookAtStarbase(brann);
        brann.Click(Panel.editButton.Object);
        brann.Click("Yes");
        brann.ArriveAtHome();
        Assert.True(UserManager.Instance.IsUserBlocked(adasId));
        UserManager.Instance.UnBlockUser(adasId);

        var printer = brann.Room(RoomType.Printer)!;
        brann.Hud.selectedObject = printer.Object;
        brann.Game.Frames(30);
        brann.Click("Stow");
        Assert.Equal("Access Denied", World.Current.Find<AlertPanel>()!.title.Text);
        brann.Click("OK");
        brann.Settle();
        Assert.Equal((RoomStatus.Normal, true), (printer.Room!.RoomStatus, UserManager.stationLogin));
        Assert.Empty(UserManager.Instance.userFriends);

        // A refusal that the game couldn't foresee doesn't end the visit either.
        ShipManager.Instance.RushShipRepair(freeRepair: true,
            new(brann.Hud.Object, static (message, _, _, _) => AlertController.ShowReloadAlert(message)));
        brann.Settle();
        brann.Click("OK");
        brann.Game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        brann.ArriveAtHome();
        Assert.True(UserManager.stationLogin);
    }

    private static StarbasePanel Panel => World.Current.Find<StarbasePanel>()!;

    private static (int Fleet, int Player) Enlist(HomeGame game, AllianceMembership rank, int fleet)
    {
        game.SkipComparison();
        game.Ask($"/TestService/Fleet?rank={rank}" + (fleet == 0 ? "" : $"&allianceId={fleet}"));
        game.ComeBackAfter(TimeSpan.Zero);
        return (UserManager.Instance.user.AllianceId, UserManager.Instance.user.Id);
    }

    private static void LookAtStarbase(HomeGame game)
    {
        AllianceStationMenuPanel.Visit();
        game.Game.Until(static () => World.Current.Find<StarbasePanel>() is { Object.Active: true });
        game.Game.Frames(100);
    }
}
