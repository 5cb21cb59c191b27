/*
 * Shows the crate scene at three moments: ready to open, just after the button is pressed, and
 * later, with more time to play out. CrateReady applies the settings, gets an item from the test
 * server and only then makes the scene, whose CanBegin needs selectedItemCrate. The derived
 * scenarios override Steps to press the button.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Asks a test server for things.</summary>
public sealed class GiftAsker : SingletonManager<GiftAsker>
{
    /// <summary>
    /// Hands on what AddItemToShip returns, not the item as read, so PlayerShip must exist by then.
    /// </summary>
    public void Ask(string rewards, Action<QVMainItem> received) =>
        Call("/TestService/Give").With("rewards", rewards).Token().Post().Read<QVMainItem>("Item", item => received((QVMainItem)ShipManager.Instance.PlayerShip!.AddItemToShip(item))).Send(static _ => { });
}

public class CrateReady : Scenario
{
    public override int Frames => 200;

    public override void Open(SceneObject canvas)
    {
        SimpleManager.TellPlayerDataArrived();
        SettingsManager.Instance.DownloadSettings((_, _, _) =>
        {
            SettingsManager.Instance.SettingsApplied();
            GiftAsker.Instance.Ask("item:71x3", item =>
            {
                CrateRewardSceneController.selectedItemCrate = item;
                canvas.Run(Steps(Templates.Current.Get("Scenes/CrateRewardScene").Make<CrateRewardSceneController>()));
            });
        });
    }

    protected virtual IEnumerator<Wait> Steps(CrateRewardSceneController scene)
    {
        yield return Wait.Frame;
    }
}

public sealed class CrateSpinning : CrateReady
{
    public override int Frames => 260;

    protected override IEnumerator<Wait> Steps(CrateRewardSceneController scene)
    {
        // The button becomes usable only when the reward is known and the cells are made.
        yield return Wait.Until(() => scene.openCrateButton.Interactable);
        yield return Wait.Seconds(1);
        scene.OpenCrate();
    }
}

/// <summary>
/// Takes the same steps as CrateSpinning; only the 700 frames instead of 260 let the opening get
/// further.
/// </summary>
public sealed class CrateReward : CrateReady
{
    public override int Frames => 700;

    protected override IEnumerator<Wait> Steps(CrateRewardSceneController scene)
    {
        yield return Wait.Until(() => scene.openCrateButton.Interactable);
        yield return Wait.Seconds(1);
        scene.OpenCrate();
    }
}
