using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A laboratory of a level with a research under way.</summary>
public sealed class ResearchShown : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        ShipScenarios.Complete(ResearchDesignType.CollectAll);
        ResearchManager.Instance.ParseResearch($"<Research ResearchId=\"9\" ResearchDesignId=\"16\" ResearchState=\"Researching\" ResearchStartDate=\"{SharedManager.CurrentTime().AddSeconds(-400):s}\" />");
        var lab = new SceneObject("Lab", canvas).Add<RoomMainEntity>();
        lab.Room = new QVMainRoom { RoomDesignId = 14 };
        var panel = MenuPanelController.CreateMenuPanel("ResearchMenuPanel", canvas)!.Get<ResearchMenuPanel>()!;
        panel.Object.Active = true;
        panel.selectedRoom = lab.Object;
        panel.ShowMenu();
    }
}

/// <summary>The captain in a gym.</summary>
public abstract class TrainingScenario : HomeScenario
{
    public override int Frames => 260;

    protected static CharacterMainEntity Member => (CharacterMainEntity)Home.playerShipEntity!.characterEntities[0];

    protected override void Play()
    {
        Member.CurrentRoom!.Room!.RoomDesignId = 15;
        (Member.Character.HpImprovement, Member.Character.RepairImprovement) = (12, 14);
    }
}

public sealed class GymShown : TrainingScenario
{
    protected override void Play()
    {
        base.Play();
        var panel = MenuPanelController.CreateMenuPanel("GymMenuPanel", Home.GetMenuPanel())!.Get<GymMenuPanel>()!;
        panel.Object.Active = true;
        panel.selectedCrew = Member.Object;
        panel.ShowMenu();
    }
}

public sealed class TrainingResultsShown : TrainingScenario
{
    protected override void Play()
    {
        base.Play();
        (TrainingResultsMenuPanel.selectedCharacterEntity, TrainingResultsMenuPanel.trainingDesign) = (Member, TrainingManager.GetTrainingDesignById(4));
        TrainingResultsMenuPanel.OpenMenuWithResults(new QVMainCharacter { CharacterDesignId = Member.Character.CharacterDesignId, Level = 1, RepairImprovement = 21, HpImprovement = 12, Xp = 20 }, false, null);
    }
}
