using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A red number on a button, for news. Without any, it is hidden.</summary>
public sealed class CountBadge : Component
{
    public Label number = null!;

    public void Show(int count, bool hasMore = false)
    {
        Object.Active = count > 0;
        number.Text = count.ToString(CultureInfo.InvariantCulture) + (hasMore ? "+" : "");
    }
}
