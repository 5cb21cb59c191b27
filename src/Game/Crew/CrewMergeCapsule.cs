using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The tube in which an egg ripens, while it opens. Its template sets the timing.</summary>
public sealed class CrewMergeCapsule : Component
{
    public Image tube = null!;
    [NotCopied] public Action? showCrewDelegate { get; set; }
    [NotCopied] public Action? animationEndedDelegate { get; set; }

    protected override void OnCreated() => tube.SetImageSprite(SpriteManager.GetSpriteByKey("CharactersBreedingTube"));

    private void ShowCrew() => showCrewDelegate?.Invoke();
    private void AnimationEnded() => animationEndedDelegate?.Invoke();
}
