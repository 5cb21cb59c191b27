using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An opponent was found.</summary>
public class OpponentFound : Scenario
{
    public override int Frames => 260;

    public override void Open(SceneObject canvas)
    {
        SimpleManager.TellPlayerDataArrived();
        BattleManager.currentBattleType = BattleType.PVP;
        Templates.Current.Get("Scenes/InspectScene").Make().Run(Steps());
    }

    protected virtual void Play() { }

    private IEnumerator<Wait> Steps()
    {
        yield return Wait.Until(static () => InspectSceneUIManager.Instance is { inspectUI.matchmakingStartBattleButton: { IsRunning: true, Interactable: true } });
        Play();
    }
}

/// <summary>Its rooms are open, and what there is to win is known.</summary>
public sealed class OpponentScanned : OpponentFound
{
    protected override void Play()
    {
        var scene = InspectSceneUIManager.Instance!;
        scene.inspectUI.RevealMatchInfo();
        scene.ToggleShipView();
        scene.ToggleShipView();
    }
}
