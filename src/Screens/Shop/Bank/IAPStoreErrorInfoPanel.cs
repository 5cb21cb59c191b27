using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Says what to do when the store can't be reached.</summary>
public sealed class IAPStoreErrorInfoPanel : MenuPanel, IStoreErrorPanel
{
    public Label contentText = null!;

    /// <param name="reason">Not shown: whatever it is, only support can help.</param>
    public void InitPanel(StoreFailure reason)
    {
        titleText.OrNull()?.Text = "Cannot Contact Store".Translate();
        contentText.Text = $"<color=#FFF560>{"We're unable to contact the {0}".Filled("Store".Translate())}</color>\n\n{"Please contact support (Error: -1)".Translate()}";
    }
}
