using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Tells players without a pass that only its holders can buy their way to the next card.</summary>
public sealed class BPPremiumRushPanel : MenuPanel
{
    private void OpenSubscriptionInfoPanel() => BPVIPInfoPanel.Open(HandleClose);
}
