using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A member who has taken a piece of a gift.</summary>
public sealed class AllianceGiftCollectedCellView : EnhancedScrollCellController<QVUser>
{
    public Image iconBadge = null!;
    public Label userName = null!;

    protected override void UpdateUI()
    {
        iconBadge.LoadImageSprite(Row.Face);
        userName.Text = Row.ShownName;
    }
}
