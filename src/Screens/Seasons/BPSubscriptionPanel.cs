/*
 * Shows either the offer or the status of the pass, with a frame colour to match, depending on
 * SeasonManager.HasPass.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Leads to the premium pass, or says that the player has it.</summary>
public sealed class BPSubscriptionPanel : Component
{
    private static readonly Color Offered = Color.Of(65, 65, 65), Held = Color.Of(51, 39, 31);

    public Image membershipFrame = null!;
    public SceneObject membershipOffer = null!;
    public SceneObject membershipStatus = null!;

    /// <summary>
    /// The pass is read only at the call. If it is bought while this panel stays enabled, somebody
    /// has to call this again.
    /// </summary>
    public void Refresh()
    {
        var hasPass = SeasonManager.HasPass;
        membershipOffer.Active = !hasPass;
        membershipStatus.Active = hasPass;
        membershipFrame.Color = hasPass ? Held : Offered;
    }

    protected override void OnEnabled() => Refresh();

    private void OpenSubscriptionInfoPanel() => BPVIPInfoPanel.Open();
}
