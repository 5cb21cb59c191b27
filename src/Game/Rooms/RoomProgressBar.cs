using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The bar over a room that is filling up.</summary>
public partial class RoomProgressBar : Component
{
    public SceneObject bar = null!;

    public void UpdateProgressBar(double value, double max) =>
        bar.LocalScale = new Vector3((float)(Math.Max(0, value) / max), 1, 1);
}
