using Quorvane.Engine;

namespace Quorvane.Game;

public partial class QVSKeyBindings
{
    /// <summary>How fast lists scroll, for all of them.</summary>
    public static float ScrollSensitivityModifier => Later.Answer(1f);
}
