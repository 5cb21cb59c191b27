using Quorvane.Engine;

namespace Quorvane.Game;

public static partial class ExpressionHelper
{
    /// <summary>Whether the player with this ship meets the requirement.</summary>
    public static bool EvaluateExpression(QVShip? ship, QVUser? user, string? expression) => Later.Answer(string.IsNullOrWhiteSpace(expression));
}
