using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A member who has taken a piece of a gift.</summary>
public sealed class AllianceGiftCollectedCellView : EnhancedScrollCellController<QVUser>
{
    public Face icon = null!;
    public Label userName = null!;

    protected override void UpdateUI()
    {
        icon.Show(Row);
        userName.Text = Row.ShownName;
    }
}
