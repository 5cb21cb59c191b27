using System.Numerics;

namespace Quorvane.Engine;

/// <summary>
/// Moves, turns and scales how an object and everything below it are drawn, while the positions that code reads stay
/// the same.
/// </summary>
public sealed class DrawOffset
{
    public Vector2 Place { get; set; }
    public float Rotation { get; set; }
    public Vector2 Scale { get; set; } = Vector2.One;

    /// <summary>Whether this changes how anything is drawn.</summary>
    public bool IsSet => Place != default || Rotation != 0 || Scale != Vector2.One;

    internal Matrix3x2 Matrix =>
        Matrix3x2.CreateScale(Scale) * Matrix3x2.CreateRotation(Rotation * (MathF.PI / 180))
        * Matrix3x2.CreateTranslation(Place);
}
