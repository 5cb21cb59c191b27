using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A number that rises from where something was hit or healed.</summary>
public sealed class DamageTextController : PooledEffect
{
    private const float Rise = 20;
    private const double Seconds = 1;

    public Label text = null!;

    /// <summary>Shows a number. Damage below 0 is healing.</summary>
    public void Show(Vector3 worldPosition, double damage)
    {
        // Damage below 0.1 would be rounded to 0, so it is shown as 0.x.
        var rounded = BattleMath.RoundTo(Math.Abs(damage), 1).ToString(LocalizationStringExtension.NumberCulture);
        if (damage < 0) Show(worldPosition, "+" + rounded, new Color(0, 1, 0));
        else Show(worldPosition, damage < 0.1 ? "-0.x" : "-" + rounded, new Color(1, 0, 0));
    }

    public void Show(Vector3 worldPosition, string shown, Color color)
    {
        text.Text = shown;
        text.Color = color;
        Object.Position = worldPosition;
        Object.MoveTo(worldPosition + new Vector3(0, Rise, 0), Seconds);
        text.FadeTo(0, Seconds).Then(() =>
        {
            InUse = false;
            Object.Active = false;
            BattleEffectsController.Instance.OrNull()?.damageTextPool.GiveBack(Object);
        });
    }
}
