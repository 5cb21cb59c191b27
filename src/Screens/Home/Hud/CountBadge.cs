using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A red number on a button: news. Without any it isn't there.</summary>
public sealed class CountBadge : Component
{
    public Label number = null!;

    public void Show(int count, bool hasMore = false)
    {
        Object.Active = count > 0;
        number.Text = count.ToString(CultureInfo.InvariantCulture) + (hasMore ? "+" : "");
    }
}
