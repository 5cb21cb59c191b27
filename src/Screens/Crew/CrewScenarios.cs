using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A crew member's own screens, with a crew grown enough to fill them.</summary>
public abstract class CrewScenario : HomeScenario
{
    public override int Frames => 200;

    protected static CharacterEntity Member => Home.playerShipEntity!.characterEntities[0];

    protected static SceneObject? Parent => GameController.CurrentSceneController?.GetMenuPanel();

    protected static T Opened<T>(string name) where T : Component => MenuPanelController.OpenMenuPanel(name, Parent)!.Get<T>()!;

    protected static CharacterMenuPanel Menu()
    {
        (Member.Character.Level, Member.Character.Xp) = (4, 5000);
        CharacterMenuPanel.Open(Member.Object);
        return MenuPanelController.GetOpenMenuPanelOfType<CharacterMenuPanel>()!;
    }
}

public sealed class CrewMenu : CrewScenario
{
    protected override void Play() => Menu();
}

public sealed class CrewMenuEquipment : CrewScenario
{
    protected override void Play() => Menu().ShowTab(1, playSound: false);
}

public sealed class CrewMenuMerge : CrewScenario
{
    protected override void Play() => Menu().ShowTab(2, playSound: false);
}

public sealed class CrewProfile : CrewScenario
{
    protected override void Play() => Opened<CharacterInfoPopupPanel>("CharacterInfoPopupPanel").UpdateCharacterInfo(DesignTables.CharacterDesigns.All.MaxBy(static design => design.Rarity)!);
}

public sealed class CrewCollection : CrewScenario
{
    protected override void Play() => CollectionDetailPanel.Open(DesignTables.CollectionDesigns.All.First(), includeUnlockedCount: true);
}
