using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class PetTests
{
    [Fact]
    public void A_pet_rides_a_lift_as_evenly_as_its_owner()
    {
        using var game = new TestGame();
        var owner = new Vector2(40, 10);
        var pet = new SceneObject("Cat").Add<PetMainEntity>();
        pet.animationGetPositionDelegate = () => owner;
        pet.ToggleAnimationState(PetEntity.AnimationState.Follow);
        for (var frame = 0; frame < 30; frame++)
        {
            owner.Y += 0.3f;
            game.Frame();
            Assert.Equal(owner.Y, pet.Object.LocalPosition.Y);
        }
    }
}
