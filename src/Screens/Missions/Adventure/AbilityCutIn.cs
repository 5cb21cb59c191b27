using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A band with the crew member that uses a special ability: for two seconds it comes from the left and
/// goes to the right.
/// </summary>
public sealed class AbilityCutIn : Component
{
    private const double Seconds = 2, SlideSeconds = 0.15;
    private const float Outside = 900, Creep = 10;

    private static readonly Color Bottom = Color.Of(168, 242, 255);

    public SceneObject band = null!;
    public Image abilityAnimationPortrait = null!;
    public BigTitle abilityAnimationText = null!;

    public void Show(QVCharacter caster)
    {
        Object.Active = true;
        abilityAnimationPortrait.SetImageSprite(caster.ProfileSprite);
        abilityAnimationText.Show(
            CharacterManager.specialAbilityNames[(int)(caster.CharacterDesign?.SpecialAbilityType ?? 0)].Translate(),
            Color.White, Bottom);
        Move(-Outside, -Creep, SlideSeconds, () => Move(-Creep, Creep, Seconds - 2 * SlideSeconds,
            () => Move(Creep, Outside, SlideSeconds, () => Object.Active = false)));
    }

    private void Move(float from, float to, double seconds, Action then) =>
        Motion.Count(this, from, to, seconds, x => band.AnchoredPosition = new(x, 0)).Then(then);
}
