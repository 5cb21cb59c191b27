using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class LendingTests
{
    [Fact]
    public void Sorting_the_list_differently_keeps_the_choice()
    {
        using var game = new HomeGame();
        game.SkipComparison();
        MenuPanelController.Open<AllianceRequestMenuPanel>();
        game.Settle();
        var panel = World.Current.Find<AllianceRequestMenuPanel>()!;
        panel.AllianceCharactersDownloaded(null, [Lent("Low", 2), Lent("High", 9), Lent("Middle", 5)]);
        Assert.Equal(("High", "High Middle Low"), Shown());

        panel.SelectCharacter(Buttons()[1]);
        panel.CrewSortFilterButtonPressed((int)SortType.ID);
        Assert.Equal(("Middle", "High Middle Low"), Shown());
        Assert.False(Buttons()[1].Get<Button>()!.Interactable);

        (string Chosen, string All) Shown() =>
            (panel.titleText.Text, string.Join(' ', Buttons().Select(static button => button.Member.CharacterName)));

        List<AllianceRequestMenuCharacterButton> Buttons() =>
            [.. panel.charactersList.GetAll<AllianceRequestMenuCharacterButton>()];
    }

    /// <summary>The panel is still fading away when the list comes.</summary>
    [Fact]
    public void Nothing_is_said_about_an_empty_list_once_the_panel_is_closed()
    {
        using var game = new HomeGame();
        MenuPanelController.Open<AllianceRequestMenuPanel>();
        var panel = World.Current.Find<AllianceRequestMenuPanel>()!;
        panel.HandleClose();
        panel.AllianceCharactersDownloaded(null, []);
        Assert.False(AlertController.IsAnyAlertOpen);
    }

    private static QVMainCharacter Lent(string name, int level) => new()
    {
        CharacterId = level, CharacterDesignId = Designs.All<CharacterDesign>().First().CharacterDesignId,
        CharacterName = name, Level = level, OwnerShipId = -1,
    };
}
