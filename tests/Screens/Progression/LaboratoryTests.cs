using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class LaboratoryTests
{
    [Fact]
    public void A_refused_rush_is_reported_even_if_the_laboratory_was_closed()
    {
        using var home = new HomeGame();
        home.Ask("/TestService/Fly?captain=Neeva");
        home.Give("mineral:2000");
        MenuPanelController.Open<ResearchMenuPanel>(panel => panel.selectedRoom = home.Room(RoomType.Research).Object);
        var laboratory = MenuPanelController.GetOpenMenuPanelOfType<ResearchMenuPanel>()!;
        home.Settle();
        home.Click(laboratory.researchMenuBuyButton.Object);
        home.Server.Trouble = static path => path.EndsWith("/SpeedUpResearchUsingBoostGauge", StringComparison.Ordinal)
            ? new Trouble(Instead: "<SpeedUpResearchUsingBoostGauge errorMessage=\"Not now.\" />") : null;
        home.Hand.Click(laboratory.researchMenuBuyButton.Object);
        World.Current.Find<OptionPanel>()!.HideOptionPanel(0);
        laboratory.Object.Destroy();
        home.Settle();
        Assert.Equal("Not now.", World.Current.Find<AlertPanel>()?.message.Text);
    }

    [Theory]
    [InlineData(212, "Requirements: Laboratory Lv2, Tutors")]
    [InlineData(108, "Requirements: Fresh Paint")]
    [InlineData(10, null)]
    public void Research_says_which_requirements_are_missing(int research, string? missing)
    {
        using var home = new HomeGame();
        var laboratory = new SceneObject("Laboratory", home.Home.GetMenuPanel()).Add<RoomMainEntity>();
        laboratory.Room = new QVMainRoom { RoomDesignId = 14 };
        MenuPanelController.Open<ResearchMenuPanel>(panel => panel.selectedRoom = laboratory.Object);
        var panel = MenuPanelController.GetOpenMenuPanelOfType<ResearchMenuPanel>()!;
        foreach (var chosen in (ReadOnlySpan<int>)[212, research])
            panel.SelectResearchItem(World.Current.Find<Tile>()!, ResearchManager.GetResearchDesignById(chosen)!);
        Assert.Equal(missing, panel.researchMenuMissing.Object.Active ? panel.researchMenuMissing.Text : null);
        // Its text is paler while it is disabled, whatever was chosen before.
        var button = panel.researchMenuBuyButton;
        Assert.Equal(button.Interactable ? 1 : 0.5f, button.text.Alpha);
    }

    /// <summary>Research that was added after "Tutors" has lower numbers.</summary>
    [Fact]
    public void Of_a_finished_line_the_last_step_is_shown()
    {
        const int tutors = 10, next = 1;
        using var home = new HomeGame();
        home.Give($"research:{tutors}|research:{next}");
        MenuPanelController.Open<ResearchMenuPanel>(panel =>
            panel.selectedRoom = new SceneObject("Laboratory", home.Home.GetMenuPanel()));
        var shown = World.Current.FindAll<Label>().Where(static label => label.IsRunning)
            .Select(static label => label.Text).ToList();
        Assert.Contains(ResearchManager.GetResearchDesignById(next)!.ResearchName, shown);
        Assert.DoesNotContain(ResearchManager.GetResearchDesignById(tutors)!.ResearchName, shown);
    }

    /// <summary>The better missiles are aboard at once, as the server has them: both are compared at the end.</summary>
    [Fact]
    public void Research_finished_by_an_item_counts_at_once()
    {
        const int seekerTwo = 16, nightShift = 394;
        using var home = new HomeGame();
        home.Ask("/TestService/Fly?captain=Neeva");
        home.Give($"mineral:9000|gas:9000|item:10x3|item:{nightShift}x40");
        ResearchManager.Instance.AddResearch(seekerTwo, "", null);
        home.Settle();
        var item = ShipManager.Instance.PlayerShip!.GetItemByItemDesignId(nightShift)!;
        while (!QVResearch.IsCompleted(seekerTwo))
        {
            ItemManager.Instance.UseItem(item.ItemId, 1, 0, null);
            home.Settle();
        }
        Assert.Null(ShipManager.Instance.PlayerShip.GetItemByItemDesignId(10));
    }
}
