using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Fades of panels, pictures and texts. All lead the opacity from where it is to a value; they may start from nothing
/// (<c>zeroAlpha</c>) and switch off what they have faded out (<c>zeroHide</c>).
/// </summary>
public partial class SharedManager
{
    private static readonly Color Grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>Seconds after which a wait is noticed. Most end before.</summary>
    public const double Unnoticed = 0.25;

    /// <summary>Takes the taps at once, but is seen only during a longer wait.</summary>
    public static void ShowToWhoWaits(SceneObject thing)
    {
        if (thing.Active) return;
        thing.Active = true;
        var group = thing.GetOrAdd<OpacityGroup>();
        group.Alpha = 0;
        Tweens.Current.StopOf(group);
        group.FadeTo(1, 0, Unnoticed).FollowsRealTime = true;
    }

    public static void DoFadePanel(SceneObject? obj, float value, float time, bool zeroAlpha = false,
        bool zeroHide = false, Action? callbackAction = null)
    {
        if (!obj.IsAlive()) return;
        obj.Active = true;
        var group = obj.GetOrAdd<OpacityGroup>();
        if (zeroAlpha) group.Alpha = 0;
        group.FadeTo(value, time).Then(() => EndFade(obj, value, zeroHide, callbackAction));
    }

    /// <summary>
    /// A button can't be pressed while its picture fades. The queue goes on afterwards, and at once without a picture.
    /// </summary>
    public static void DoFadeSprite(SceneObject? image, float value, float time, bool zeroAlpha = false,
        bool zeroHide = false, Queue<Action>? actionQueue = null)
    {
        if (image.OrNone()?.Get<Graphic>() is not { } graphic)
        {
            RunActionSequence(actionQueue);
            return;
        }
        image!.Active = true;
        var button = image.Get<Pressable>();
        if (button != null) button.Interactable = false;
        if (zeroAlpha) graphic.Alpha = 0;
        graphic.FadeTo(value, time).Then(() =>
        {
            if (button != null)
            {
                button.Interactable = true;
                // The button has given its picture the colour from before the fade.
                graphic.Alpha = value;
            }
            EndFade(image, value, zeroHide, () => RunActionSequence(actionQueue));
        });
    }

    public static void DoFadeImage(Image? image, float value, float time, bool zeroAlpha = false, bool zeroHide = false,
        Queue<Action>? actionQueue = null) =>
            DoFadeSprite(image.OrNone()?.Object, value, time, zeroAlpha, zeroHide, actionQueue);

    /// <summary>Fades the look of one picture; others with the same material keep theirs.</summary>
    public static void DoFadeMaterial(Image? image, float value, float time, bool zeroAlpha = false)
    {
        if (!image.IsAlive() || image.Material is not { } material)
        {
            if (value <= 0 && image.IsAlive()) image.Object.Active = false;
            QVSDebug.LogError("Fade Material failed.");
            return;
        }
        var color = material.GetColor("_Color");
        if (zeroAlpha) Set(0);
        Tweens.Current.Lead(image, "material",
            () => image.OwnValues.Has(MaterialProperty.Id("_Color")) ? image.OwnValues.GetColor("_Color").A : color.A,
            Set, value, time)
            .Then(() => EndFade(image.Object, value, zeroHide: true, null));

        void Set(float alpha) => image.OwnValues.Set("_Color", color.WithAlpha(alpha));
    }

    public static void DoFadeText(Label? text, float value, float time, bool zeroAlpha = false,
        Action? callbackAction = null)
    {
        if (!text.IsAlive()) return;
        text.Object.Active = true;
        if (zeroAlpha) text.Alpha = 0;
        text.FadeTo(value, time).Then(() => EndFade(text.Object, value, zeroHide: true, callbackAction));
    }

    /// <summary>The same for a text that stands in the world.</summary>
    public static void DoFadeTextMesh(SceneObject? text, float value, float time, bool zeroAlpha = false,
        Action? callbackAction = null) =>
            DoFadeText(text.OrNone()?.Get<Label>(), value, time, zeroAlpha, callbackAction);

    private static void EndFade(SceneObject thing, float value, bool zeroHide, Action? then)
    {
        if (zeroHide && value <= 0) thing.Active = false;
        then?.Invoke();
    }
}
