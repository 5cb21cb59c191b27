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
