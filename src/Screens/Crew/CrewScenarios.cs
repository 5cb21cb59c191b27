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

/// <summary>An egg that is due, beside the captain.</summary>
public sealed class CrewHatching : CrewScenario
{
    public override int Frames => 115;

    protected override void Play()
    {
        Member.Character.AvailableDate = SharedManager.CurrentTime().AddMinutes(1);
        Member.UpdateUI();
        Member.Character.AvailableDate = SharedManager.CurrentTime();
        Member.UpdateUI();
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

/// <summary>A crew member who has been merged once, with another copy waiting.</summary>
public sealed class CrewMenuMerge : CrewScenario
{
    protected override void Prepare()
    {
        SampleShip.Fill(SampleShip.Osprey, aboard: 2, stored: 0, stacks: 0);
        var crew = ShipManager.Instance.PlayerShip!.QVMainCharacters;
        crew[1].CharacterDesignId = crew[0].CharacterDesignId;
        crew[0].BoostLevel = 1;
    }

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

public sealed class CrewDrawShop : CrewScenario
{
    protected override void Play() => Opened<CrewDrawShopMenuPanel>("ShopCrewMenuPanel");
}

public sealed class CrewDisplay : Scenario
{
    public override int Frames => 480;

    public override void Open(SceneObject canvas)
    {
        SimpleManager.TellPlayerDataArrived();
        CrewDisplaySceneController.currentDrawDesign = DesignTables.DrawDesigns.Find(2);
        var design = DesignTables.CharacterDesigns.All.First(static design => design is { Rarity: Rarity.Hero, IsCaptain: false });
        CrewDisplaySceneController.PurchasedQVCharacter = new QVMainCharacter { CharacterDesignId = design.CharacterDesignId, Level = 1, CharacterName = design.CharacterDesignName };
        Templates.Current.Get("Scenes/CrewDisplayScene").Make();
    }
}

public sealed class CrewMerging : Scenario
{
    public override int Frames => 225;

    public override void Open(SceneObject canvas)
    {
        SimpleManager.TellPlayerDataArrived();
        SceneViewManager.Instance.CurrentQvBackground = DesignTables.Backgrounds.All.FirstOrDefault();
        var designs = DesignTables.CharacterDesigns.All.Where(static design => !design.IsCaptain).Skip(4).ToList();
        QVMainCharacter Member(int at) => new() { CharacterDesignId = designs[at].CharacterDesignId, CharacterName = designs[at].CharacterDesignName, Level = 1 };
        (CrewMergeSceneController.mergingCharacter1, CrewMergeSceneController.mergingCharacter2, CrewMergeSceneController.MergedQVCharacter) = (Member(0), Member(1), Member(2));
        Templates.Current.Get("Scenes/CrewMergeScene").Make();
    }
}
