using Quorvane.Engine;

namespace Quorvane.Game;

public static partial class ExpressionHelper
{
    public static bool EvaluateExpression(QVShip? ship, QVUser? user, string? expression) => Later.Answer(true);
}
