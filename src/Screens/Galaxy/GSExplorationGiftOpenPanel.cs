/*
 * Shows the opening box for 0.6 seconds, then makes the detail panel, passes it the star and
 * rewards and destroys itself. UpdateRewardInfo has to be called within that time, or the details
 * get no star and an empty list.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The box that was tapped opens, and gives way to what was in it.</summary>
public sealed class GSExplorationGiftOpenPanel : Component
{
    private const double OpenTime = 0.6;

    [TemplateName("gSExplorationGiftDetailPanelPref")] public Template GSExplorationGiftDetailPanelPref = null!;

    private IReadOnlyList<QVResourceGroup> _resourceGroups = [];
    private StarSystemDesign? star;

    public void UpdateRewardInfo(StarSystemDesign? explored, IReadOnlyList<QVResourceGroup> groups)
    {
        star = explored;
        _resourceGroups = groups;
    }

    protected override void OnStart() => Motion.After(this, OpenTime, OpenDetailPanel);

    private void OpenDetailPanel()
    {
        // Made under the parent, because this object is destroyed next.
        GSExplorationGiftDetailPanelPref.Make<GSGiftBoxDetailPanel>(Object.Parent!).UpdateRewardInfo(star,
            _resourceGroups);
        Object.Destroy();
    }
}
