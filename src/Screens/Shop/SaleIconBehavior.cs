using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Makes the picture of a sale swell once, to be noticed.</summary>
public sealed class SaleIconBehavior : Component
{
    public void ChangeToPunchAnimation() => Get<Animator>()!.Trigger("punch");
}
