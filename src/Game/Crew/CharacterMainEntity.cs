using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A crew member aboard in the home scene, or on a ship that the player looks at.</summary>
public partial class CharacterMainEntity : CharacterEntity
{
    private const float HalfCell = (float)Grid.GRID_WIDTH / 2, LevelHeight = 9, TierHeight = 6;

    private bool isEgg;
    private CrewMergeCapsule? capsule;

    protected override float HeightAboveHead
    {
        get
        {
            if (barContainer.OrNull()?.Active != true) return AboveHead;
            return crewTierFrame.OrNull()?.Active == true ? LevelHeight + TierHeight : LevelHeight;
        }
    }

    /// <summary>
    /// Shows level and progress, but not on a tube, which hides the crew member inside. Also starts the countdown of an
    /// egg, and opens the tube when the crew member is ready.
    /// </summary>
    public override void UpdateUI()
    {
        if (barContainer.IsAlive()) barContainer.Active = Character.IsAvailable && !isEgg && !capsule.IsAlive();
        base.UpdateUI();
        if (!Character.IsAvailable)
        {
            isEgg = true;
            StartMergeTimer();
        }
        else if (isEgg) MergeTimerExpired();
    }

    /// <summary>The tube opens, and a new crew member steps out.</summary>
    public override void MergeTimerExpired()
    {
        isEgg = false;
        DestroyNotification();
        RefreshMood();
        // The figure stays hidden. The capsule brings a tube of its own, which opens.
        SetMergeState(true);
        Hide(mergeImage);
        capsule = Templates.Current.Get("CrewMergeCapsule").Make<CrewMergeCapsule>(container);
        capsule.showCrewDelegate = () =>
        {
            SoundManager.Instance.PlaySound("newCharacter.ogg", Object.Position);
            SetMergeState(false);
        };
        capsule.animationEndedDelegate = () =>
        {
            capsule.Object.Destroy();
            InitializeAnimation();
            // Its level is shown again, and the mood belongs above that.
            RefreshMood();
            IHomeScene.Current?.CheckCharacterCollections();
        };
    }

    /// <summary>Training that has begun goes on, or is waiting to show its result.</summary>
    public override void CompleteInitializeAnimation()
    {
        base.CompleteInitializeAnimation();
        if (Character is QVMainCharacter { TrainingDesignId: not 0 }) StartTraining();
    }

    /// <summary>Where its pet wants to be.</summary>
    public Vector2 GivePetCharPos() => new(Object.LocalPosition.X, Object.LocalPosition.Y - HalfCell);

    /// <summary>Crew in training stays in the gym.</summary>
    public override void BeginWander(float delay)
    {
        if (Character.TrainingDesignId != 0) return;
        base.BeginWander(delay);
        if (petEntity.IsAlive())
            SharedManager.DelayAction(
                new Action(() => petEntity.OrNull()?.ToggleAnimationState(PetEntity.AnimationState.Follow)), 0.1f);
    }

    public override void StopWander()
    {
        base.StopWander();
        petEntity.OrNull()?.ToggleAnimationState(PetEntity.AnimationState.Instant);
    }

    protected override void WearPet(ItemDesign? itemDesign)
    {
        if (itemDesign != null) Accompany<PetMainEntity>(itemDesign, GivePetCharPos);
    }

    protected override void OnFrame()
    {
        if (CurrentRoom.OrNull() is { } room) StandBeside(room.friendlyCharactersInRoom);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        RemovePetEntities();
    }
}
