using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Tells who has no pass that only holders can buy their way to the next card.</summary>
public sealed class BPPremiumRushPanel : MenuPanel
{
    private void OpenSubscriptionInfoPanel() => BPVIPInfoPanel.Open(HandleClose);
}
