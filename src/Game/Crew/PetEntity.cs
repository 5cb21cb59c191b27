/*
 * Moves a pet every frame to a spot beside its owner, which it asks for through a delegate, and
 * plays the turns and jumps for attacking, falling over and getting up. OnFrame does the
 * following, and stands aside while isWaitingForAnimation is set. ToggleAnimationState records the
 * wanted state at any time but starts a tween only when that flag is clear. The end of an attack
 * or a turn calls it again, so a state set in the meantime takes effect then. UpdateSprite works
 * out the offset added to the owner's position, so it must run again when the pet's size changes.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A pet follows its crew member about, and asks it where to go.</summary>
public class PetEntity : GameEntity
{
    public enum AnimationState { None = 0, Instant = 1, Follow = 2, Attack = 3, Die = 4, Revive = 5 }

    private const float movementThreshold = 1, instantAnimationThreshold = 10;
    private const double Jump = 0.2, Turn = 0.4;

    private ItemDesign? petItemDesign;
    private Tween? currentAnimationTween;
    /// <summary>
    /// The final position is the present goal in local coordinates. It includes the sprite offset
    /// while following, but not during an attack, where only the tween adds it.
    /// </summary>
    private Vector2 spritePosOffset, currentAnimationFinalPosition;
    private AnimationState currentAnimationState;

    /// <summary>The pet attacks, falls over or gets up: everything else waits until that is over.</summary>
    private bool isWaitingForAnimation;

    /// <summary>Units a second.</summary>
    public float walkingSpeed { get; set; } = 20;
    [NotCopied] public Func<Vector2>? animationGetPositionDelegate { get; set; }
    [NotCopied] public Func<Vector2>? animationGetAttackPositionDelegate { get; set; }

    public override GameEntityType GameEntityType => GameEntityType.Pet;

    public void SetWalkingSpeed(float speed) => walkingSpeed = speed;

    public void SetItemDesignModel(ItemDesign item)
    {
        petItemDesign = item;
        CreateAnimation();
    }

    public virtual void UpdateSprite()
    {
        Object.SetImageSprite(petItemDesign?.ImageSprite);
        // Half the scaled size. The width needs the absolute value because OnFrame mirrors the pet
        // with a negative X scale, which would otherwise turn the offset round as well.
        spritePosOffset = Object.Size * new Vector2(Math.Abs(Object.LocalScale.X), Object.LocalScale.Y) / 2;
    }

    public void CreateAnimation()
    {
        Object.Get<FrameAnimation>()?.Remove();
        if (petItemDesign is { AnimationId: > 0 } design)
            AnimationManager.AddAnimationToObject(Object, AnimationManager.GetAnimationByID(design.AnimationId),
                nativeSize: true).Loops = true;
    }

    public void StopAnimations() => currentAnimationTween?.Stop();

    public void ToggleAnimationState(AnimationState state)
    {
        // Stored before the check below, so that a pet told to die in the middle of an attack
        // still falls over once EndAttack reads the state.
        currentAnimationState = state;
        if (isWaitingForAnimation) return;
        StopAnimations();
        switch (state)
        {
            case AnimationState.Attack: Attack(); break;
            case AnimationState.Die: TurnOver(degrees: 180, plays: false); break;
            case AnimationState.Revive: TurnOver(degrees: 0, plays: true); break;
        }
    }

    /// <summary>Whether the owner has moved on from where the pet went last.</summary>
    /// <param name="distance">The distance from there to the pet's present place beside the owner.</param>
    /// <param name="ydif">The difference in height between the owner and the place where the pet went last.</param>
    public bool HasTargetMoved(out float distance, out float ydif)
    {
        distance = 0;
        ydif = 0;
        if (animationGetPositionDelegate == null) return false;
        var followed = animationGetPositionDelegate();
        // Measured from the last goal, not from the previous frame, so small moves add up: 0.6
        // units are ignored, but another 0.6 the same way make 1.2 and set the pet off.
        distance = Vector2.Distance(currentAnimationFinalPosition, followed + spritePosOffset);
        ydif = Math.Abs(currentAnimationFinalPosition.Y - followed.Y);
        return distance >= movementThreshold;
    }

    protected override void OnFrame()
    {
        if (currentAnimationState == AnimationState.None || isWaitingForAnimation
                || animationGetPositionDelegate == null)
            return;
        var place = new Vector2(Object.LocalPosition.X, Object.LocalPosition.Y);
        var beside = animationGetPositionDelegate() + spritePosOffset;
        if (HasTargetMoved(out var distance, out _))
        {
            currentAnimationFinalPosition = beside;
            var side = place.X < currentAnimationFinalPosition.X ? 1 : -1;
            Object.LocalScale = Object.LocalScale with { X = Math.Abs(Object.LocalScale.X) * side };
        }
        // The owner moves too little in a lift to set off the pet, so its height follows at once.
        currentAnimationFinalPosition.Y = beside.Y;
        if (place == currentAnimationFinalPosition) return;
        // At speed 20 and a frame of 0.02 seconds this is 0.4 units. When no more than one step is
        // left, the pet lands exactly on the goal instead of swinging around it.
        var step = walkingSpeed * (float)Clock.Current.Delta;
        var way = currentAnimationFinalPosition.X - place.X;
        var leaps = distance > instantAnimationThreshold || currentAnimationState == AnimationState.Instant
            || Math.Abs(way) <= step;
        Object.LocalPosition = new(leaps ? currentAnimationFinalPosition.X : place.X + Math.Sign(way) * step,
            currentAnimationFinalPosition.Y, 0);
    }

    private void Attack()
    {
        if (animationGetAttackPositionDelegate == null) return;
        isWaitingForAnimation = true;
        currentAnimationFinalPosition = animationGetAttackPositionDelegate();
        currentAnimationTween =
            Object.MoveLocalTo(new(currentAnimationFinalPosition + spritePosOffset, 0), Jump).Then(Strike);
    }

    private void Strike() => currentAnimationTween = Object.TurnTo(90, Jump).Then(GetUp);

    private void GetUp() => currentAnimationTween = Object.TurnTo(0, Jump).Then(EndAttack);

    private void EndAttack()
    {
        // Has to be cleared first, or ToggleAnimationState would return early. Attack becomes
        // Follow because passing it on would start the next attack.
        isWaitingForAnimation = false;
        // The pet's owner may have died since.
        ToggleAnimationState(currentAnimationState == AnimationState.Attack
            ? AnimationState.Follow
            : currentAnimationState);
    }

    private void TurnOver(float degrees, bool plays)
    {
        // This ends the cycle: the finished turn calls ToggleAnimationState with the same state,
        // which comes back here with the angle already reached.
        if (Object.LocalRotation == degrees) return;
        isWaitingForAnimation = true;
        if (Object.Get<FrameAnimation>() is { } animation)
        {
            if (plays) animation.Play();
            else animation.Stop();
        }
        currentAnimationTween = Object.TurnTo(degrees, Turn).Then(() =>
        {
            isWaitingForAnimation = false;
            ToggleAnimationState(currentAnimationState);
        });
    }
}
