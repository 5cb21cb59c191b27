using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The player chooses the captain's gender and one of three looks. The chosen picture grows into the middle, and the
/// others disappear.
/// </summary>
public sealed class IntroCaptain : Component
{
    private const float Grown = 1.5f;
    private static readonly Color Waiting = Color.Of(96, 108, 140);

    /// <summary>Captains with lower design ids aren't for players.</summary>
    private const int FirstPlayable = 7;

    /// <summary>The captains' collections, one for each first ship.</summary>
    private static readonly int[] Collections = [6, 7, 8];

    public SceneObject genderPage = null!;
    public SceneObject lookPage = null!;

    /// <summary>Him and her; then the three looks.</summary>
    public List<SceneObject> genders = [];
    public List<SceneObject> characterOptions = [];
    public List<Image> genderImages = [];
    public List<Image> characterImages = [];

    private readonly Dictionary<SceneObject, Vector3> places = [];

    public GenderType selectedGender { get; private set; } = GenderType.Male;
    public RaceType selectedRace { get; private set; } = RaceType.Asian;

    /// <summary>The captains of the chosen gender and look: one for each first ship, in their order.</summary>
    public List<CharacterDesign> validCharacterDesigns { get; private set; } = [];

    private static IntroSceneController Intro => IntroSceneController.Instance!;

    public void ResetGender()
    {
        // Each gender is shown with a different look. Both count from 1.
        for (var i = 0; i < genders.Count; i++)
            genderImages[i].SetImageSprite(
                Captains((GenderType)(i + 1), (RaceType)(i + 1)).FirstOrDefault()?.ProfileSprite, nativeSize: false);
        Reset(genders, genderImages);
    }

    public void ResetLook()
    {
        for (var i = 0; i < characterOptions.Count; i++)
            characterImages[i].SetImageSprite(
                Captains(selectedGender, (RaceType)(i + 1)).FirstOrDefault()?.ProfileSprite, nativeSize: false);
        Reset(characterOptions, characterImages);
    }

    /// <param name="choice">A <see cref="GenderType"/>.</param>
    public void SelectGender(int choice)
    {
        if (!Choose(genderPage, genders, choice - 1)) return;
        selectedGender = (GenderType)choice;
        Intro.Send(done => UserManager.Instance.SetGenderType(done, selectedGender), ContinueWhenReady);
    }

    /// <param name="choice">A <see cref="RaceType"/>.</param>
    public void SelectCharacter(int choice)
    {
        if (!Choose(lookPage, characterOptions, choice - 1)) return;
        selectedRace = (RaceType)choice;
        Intro.Send(done => UserManager.Instance.SetRaceType(done, selectedRace), () =>
        {
            validCharacterDesigns = Captains(selectedGender, selectedRace);
            ContinueWhenReady();
        });
    }

    private static List<CharacterDesign> Captains(GenderType gender, RaceType race) =>
        [.. DesignTables.CharacterDesigns.All.Where(design => design.GenderType == gender && design.RaceType == race
            && design.IsCaptain && design.CharacterDesignId >= FirstPlayable
            && Collections.Contains(design.CollectionDesignId))
                .OrderBy(static design => design.CollectionDesignId)];

    /// <summary>Shows the choice; does nothing and returns false while something else is moving.</summary>
    private bool Choose(SceneObject page, List<SceneObject> options, int chosen)
    {
        if (Intro.animating) return false;
        Intro.animating = true;
        // The server may take its time: a second choice would turn two pages.
        page.Get<OpacityGroup>()!.Interactable = false;
        IntroSceneController.Click();
        for (var i = 0; i < options.Count; i++)
        {
            var option = options[i];
            if (i == chosen)
            {
                option.ScaleTo(new Vector3(Grown, Grown, 1), seconds: 1).With(Ease.QuadOut);
                option.MoveAnchoredTo(option.AnchoredPosition with { X = 0 }, seconds: 1).With(Ease.QuadOut);
                // The answer's text would grow into the question.
                option.GetBelow<Label>()?.FadeTo(0, seconds: 0.5);
            }
            else option.GetOrAdd<OpacityGroup>().FadeTo(0, seconds: 0.5).Then(() => option.Active = false);
        }
        Motion.After(this, seconds: 2, static () => Intro.animating = false);
        return true;
    }

    private void Reset(List<SceneObject> options, List<Image> faces)
    {
        // Faces that were bright at once would look as if a tap did nothing.
        foreach (var face in faces)
        {
            face.Color = Waiting;
            face.ColorTo(Color.White, IntroSceneController.SettleTime).With(Ease.QuadIn);
        }
        foreach (var option in options)
        {
            Tweens.Current.StopFor(option);
            places.TryAdd(option, option.LocalPosition);
            option.LocalPosition = places[option];
            option.LocalScale = Vector3.One;
            option.Active = true;
            option.GetOrAdd<OpacityGroup>().Alpha = 1;
            option.GetBelow<Label>()?.Alpha = 1;
        }
    }

    private void ContinueWhenReady() => Run(WaitToContinueStory());

    private static IEnumerator<Wait> WaitToContinueStory()
    {
        yield return Wait.Until(static () => !Intro.animating);
        Intro.ContinueStory();
    }
}
