/*
 * Offers helpers for fades, zooming, copying components, positions on screen and chains of
 * actions. The DoFade methods here start an animation and return at once; what has to follow is
 * passed on to run at its end. A chain is a queue of actions in which each step must call
 * RunActionSequence when it has ended, or the chain stops there. Queues started with a name are
 * kept in actionQueues on the shared Instance, where StopActionQueue finds and empties them.
 */
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Members that the game doesn't use, kept for their names. Places in percent go from 0 to 100, from the lower left.
/// </summary>
public partial class SharedManager
{
    /// <summary>
    /// Maps a name to the queue last started under it, so that StopActionQueue can reach the steps
    /// still waiting.
    /// </summary>
    private readonly Dictionary<string, Queue<Action>> actionQueues = [];

    /// <summary>How something keeps its looks on another canvas.</summary>
    public readonly record struct ScaleAndPos(Vector3 Scale, Vector3 Position);

    public static bool DeleteTempFiles(bool deleteLanguageOnly)
    {
        // Both deletions run even if one fails: this result is stored first, and the other call
        // stands on the left of &&. The flag narrows only the asset files.
        var isDataGone = DeleteDataFiles();
        return DeleteAssetFiles(deleteLanguageOnly) && isDataGone;
    }

    /// <summary>
    /// Looks at the object when called, not after the delay. Without a living object the coroutine
    /// is empty and callbackAction isn't invoked.
    /// </summary>
    public static IEnumerator<Wait> FadePanelCoroutine(SceneObject? obj, float value, float time,
        bool zeroAlpha = false, float delay = 0, bool zeroHide = false, Action? callbackAction = null) =>
            obj.IsAlive()
                ? After(delay, () => DoFadePanel(obj, value, time, zeroAlpha, zeroHide, callbackAction))
                : Enumerable.Empty<Wait>().GetEnumerator();

    /// <summary>
    /// Doesn't check the picture itself: after the delay DoFadeSprite does, and runs the queue on
    /// if there is none.
    /// </summary>
    public static IEnumerator<Wait> FadeSpriteCoroutine(SceneObject? image, float value, float time,
        bool zeroAlpha = false, float delay = 0, bool zeroHide = false, Queue<Action>? actionQueue = null) =>
            After(delay, () => DoFadeSprite(image, value, time, zeroAlpha, zeroHide, actionQueue));

    public static IEnumerator<Wait> FadeImageCoroutine(Image? image, float value, float time, bool zeroAlpha = false,
        float delay = 0, bool zeroHide = false, Queue<Action>? actionQueue = null) =>
            After(delay, () => DoFadeImage(image, value, time, zeroAlpha, zeroHide, actionQueue));

    public static IEnumerator<Wait> FadeTextCoroutine(Label? text, float value, float time, bool zeroAlpha = false,
        float delay = 0, Action? callbackAction = null) =>
            After(delay, () => DoFadeText(text, value, time, zeroAlpha, callbackAction));

    public static IEnumerator<Wait> FadeTextMeshCoroutine(SceneObject? text, float value, float time,
        bool zeroAlpha = false, float delay = 0, Action? callbackAction = null) =>
            After(delay, () => DoFadeTextMesh(text, value, time, zeroAlpha, callbackAction));

    public static IEnumerator<Wait> DelayDeactivateCoroutine(SceneObject? target, float delay) => After(delay, () =>
    {
        // Checked only after the delay, because the object may have been destroyed in the
        // meantime.
        if (target.IsAlive()) target.Active = false;
    });

    public static IEnumerator<Wait> FadeMaterialCoroutine(Image? image, float value, float time, bool zeroAlpha = false)
    {
        if (image.IsAlive()) image.Object.Active = true;
        // Leaves a frame between activating the picture and fading it. A missing picture gets this
        // far too, and DoFadeMaterial then logs the failure.
        yield return Wait.Frame;
        DoFadeMaterial(image, value, time, zeroAlpha);
    }

    /// <summary>Fades everything below an object of the world. Ends only when it is done.</summary>
    public static IEnumerator<Wait> FadeGroupCoroutine(SceneObject? obj, float value, float time,
        bool zeroAlpha = false, float delay = 0, bool zeroHide = false)
    {
        if (delay > 0) yield return Wait.Seconds(delay);
        if (!obj.IsAlive()) yield break;
        obj.Active = true;
        var group = obj.GetOrAdd<OpacityGroup>();
        if (zeroAlpha) group.Alpha = 0;
        if (group.Alpha != value)
        {
            // The speed is fixed from the distance at the start: from 1 to 0 in 0.5 seconds gives
            // 2 a second, so a frame of 0.1 seconds moves the alpha by 0.2.
            var rate = time > 0 ? Math.Abs(group.Alpha - value) / time : float.PositiveInfinity;
            while (time > 0 && group.IsAlive() && group.Alpha != value)
            {
                var step = rate * (float)Clock.Current.Delta;
                // Lands exactly on the value once the rest fits into one step. Without this the
                // alpha could swing around the value, and the loop, which compares for equality,
                // might not end.
                group.Alpha =
                    Math.Abs(value - group.Alpha) <= step ? value : group.Alpha + Math.Sign(value - group.Alpha) * step;
                yield return Wait.Frame;
            }
            // Sets the value at once if time is 0 or less, since the loop is skipped then.
            group.Alpha = value;
            yield return Wait.Frame;
        }
        // Hides only after a fade to 0 or less. The object is checked again because it may have
        // been destroyed during the waits.
        if (zeroHide && value <= 0 && obj.IsAlive()) obj.Active = false;
    }

    public static IEnumerator<Wait> BlinkImageCoroutine(SceneObject? target, int blinks, float time) =>
        BlinkSpriteCoroutine(target, blinks, time);

    /// <summary>Zooms in on a canvas. Zooming out happens at once.</summary>
    public static void ZoomCanvas(Canvas canvas, Vector2 defaultRes, float initialScale, float targetScale, float time)
    {
        // Starting with the smaller scale completes a change from 2 to 1 right here. From 1 to 2
        // it sets 1, and the count below raises it to 2.
        canvas.ReferenceSize = defaultRes * Math.Min(initialScale, targetScale);
        if (initialScale < targetScale)
            Motion.Count(canvas, initialScale, targetScale, time, scale => canvas.ReferenceSize = defaultRes * scale);
    }

    /// <summary>Reports success to the handler, after a while.</summary>
    public static GameTask? DelayAction(QVSDownloadCompletionHandler handler, float delay) =>
        Instance.Run(After(delay, () => handler.Invoke("", success: true)));

    /// <summary>
    /// A button can't be pressed while its picture fades. The queue goes on afterwards, or at once if there is no
    /// picture.
    /// </summary>
    public static void DoFadeSprite(SceneObject? image, float value, float time, bool zeroAlpha = false,
        bool zeroHide = false, Queue<Action>? actionQueue = null)
    {
        if (image.OrNull()?.Get<Graphic>() is not { } graphic)
        {
            RunActionSequence(actionQueue);
            return;
        }
        image!.Active = true;
        var button = image.Get<Pressable>();
        if (button != null) button.Interactable = false;
        // Without zeroAlpha the fade starts from the alpha that the picture has now.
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

    /// <summary>
    /// A missing image is passed on as null, so that DoFadeSprite still runs the queue.
    /// </summary>
    public static void DoFadeImage(Image? image, float value, float time, bool zeroAlpha = false, bool zeroHide = false,
        Queue<Action>? actionQueue = null) =>
            DoFadeSprite(image.OrNull()?.Object, value, time, zeroAlpha, zeroHide, actionQueue);

    /// <summary>Fades the look of one picture; others with the same material keep theirs.</summary>
    public static void DoFadeMaterial(Image? image, float value, float time, bool zeroAlpha = false)
    {
        if (!image.IsAlive() || image.Material is not { } material)
        {
            // Without a material nothing can fade, but a picture that should end invisible is at
            // least hidden. The error is logged in either case.
            if (value <= 0 && image.IsAlive()) image.Object.Active = false;
            QVSDebug.LogError("Fade Material failed.");
            return;
        }
        // Supplies red, green and blue for the whole fade, and the starting alpha if the picture
        // has no _Color of its own.
        var color = material.GetColor("_Color");
        if (zeroAlpha) Set(0);
        // Reads the picture's own _Color first, which an earlier fade may have set, so that a new
        // fade goes on from there and not from the material's alpha.
        Tweens.Current.Animate(image, "material",
            () => image.OwnValues.Has(MaterialProperty.Id("_Color")) ? image.OwnValues.GetColor("_Color").A : color.A,
            Set, value, time)
            .Then(() => EndFade(image.Object, value, zeroHide: true, then: null));

        void Set(float alpha) => image.OwnValues.Set("_Color", color.WithAlpha(alpha));
    }

    /// <summary>
    /// Returns without invoking callbackAction if the text is gone, whereas DoFadeSprite runs its
    /// queue even without a picture. There is no choice about hiding: zeroHide is passed as true.
    /// </summary>
    public static void DoFadeText(Label? text, float value, float time, bool zeroAlpha = false,
        Action? callbackAction = null)
    {
        if (!text.IsAlive()) return;
        text.Object.Active = true;
        if (zeroAlpha) text.Alpha = 0;
        text.FadeTo(value, time).Then(() => EndFade(text.Object, value, zeroHide: true, callbackAction));
    }

    /// <summary>Fades a text that is in the world.</summary>
    public static void DoFadeTextMesh(SceneObject? text, float value, float time, bool zeroAlpha = false,
        Action? callbackAction = null) =>
            DoFadeText(text.OrNull()?.Get<Label>(), value, time, zeroAlpha, callbackAction);

    /// <summary>The picture of what is on sale today, for the star bank.</summary>
    public static SpriteDesign? GetStarbankSaleDesign() => Today.SaleType switch
    {
        SaleType.Character => Designs.Find<CharacterDesign>(Today.SaleArgument)?.ProfileSprite,
        SaleType.Room => Designs.Find<SpriteDesign>(Designs.Find<RoomDesign>(Today.SaleArgument)?.ImageSpriteId),
        SaleType.Item => Designs.Find<ItemDesign>(Today.SaleArgument)?.ImageSprite,
        _ => null,
    };

    /// <summary>Spares children tagged "DoNotDestroy".</summary>
    public static void DestroyAllChildObjects(SceneObject parent, bool immediate = false) =>
        parent.DestroyChildren(immediate);

    public static List<SceneObject> GetAllChildrenForTransform(SceneObject transform) => transform.GetAllChildren();

    public static void SetLayerForAllChildren(SceneObject? obj, int newLayer) =>
        obj.OrNull()?.SetLayerRecursively(newLayer);

    /// <summary>
    /// Puts the new object at its parent's origin with the given scale, whatever place and scale
    /// the template has.
    /// </summary>
    public static SceneObject CreateSceneObjectWithSprite(Template template, SceneObject parent, SpriteDesign? sprite,
        Vector3 scale, bool nativeSize = true, ImageKind imageType = ImageKind.Simple)
    {
        var made = template.Make(parent);
        made.LocalScale = scale;
        made.LocalPosition = default;
        made.SetImageSprite(sprite, nativeSize, imageType);
        return made;
    }

    public static SceneObject CreateFloatingText(Template template, SceneObject parent, string name, string text,
        Vector3 worldPosition, float fontSize, Color color)
    {
        var made = template.Make(parent);
        made.Name = name;
        made.LocalScale = Vector3.One;
        // Set in world coordinates, so the parent's own place doesn't shift the text.
        made.Position = worldPosition;
        // A template without a label still gives a named and placed object, only without the text.
        if (made.GetBelow<Label>() is { } label)
        {
            label.Text = text;
            label.Size = fontSize;
            label.Color = color;
        }
        return made;
    }

    /// <summary>
    /// Reuses the StableSpriteRenderScript that the object has and adds one only if it is missing,
    /// so repeated calls work on the same component.
    /// </summary>
    public static void SetSpriteKey(SceneObject obj, string spriteKey, bool nativeSize = true,
        ImageKind imageType = ImageKind.Simple, bool isBar = false) =>
            obj.GetOrAdd<StableSpriteRenderScript>().SetSpriteKey(spriteKey, nativeSize, imageType, isBar);

    /// <summary>A state without a sprite loses its picture, unlike with designs.</summary>
    public static void SetImageSpriteStates(Pressable button, Sprite? pressedSprite, Sprite? disabledSprite)
    {
        button.PressedSprite = pressedSprite;
        button.DisabledSprite = disabledSprite;
    }

    public static void SetImageSpriteStates(SpriteDesign? pressedSprite, SpriteDesign? disabledSprite,
        params ReadOnlySpan<Pressable> buttons)
    {
        foreach (var button in buttons)
        {
            SetImageSpriteStates(button, pressedSprite, disabledSprite, highlightedSprite: null, selectedSprite: null);
        }
    }

    public static void HidePanel(SceneObject panel) => SetPanel(panel, isShown: false);
    public static void ShowPanel(SceneObject panel) => SetPanel(panel, isShown: true);

    /// <summary>Adds a component of the same class with the same public values.</summary>
    public static T? CopyComponent<T>(T component, SceneObject destination) where T : Component
    {
        // Takes the class at run time instead of T, so a component held as its base class is
        // copied with the members of its real class.
        var type = component.GetType();
        // The class needs a public constructor without parameters; CreateInstance throws
        // otherwise.
        var copy = (Component)Activator.CreateInstance(type)!;
        // Fields are assigned as they are, so a list or other object in a field is shared by both
        // components.
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            field.SetValue(copy, field.GetValue(component));
        // Takes properties with a public setter unless they are marked NotCopied.
        // SensorBehaviour.ClickCallback is left out for that mark, so a copy doesn't call the
        // handler of its model.
        foreach (var value in type.GetProperties().Where(static p => p is { CanRead: true, CanWrite: true }
            && p.SetMethod!.IsPublic && p.GetCustomAttribute<NotCopiedAttribute>() == null))
            value.SetValue(copy, value.GetValue(component));
        // Added only now, so that the object receives a component whose values are already set.
        destination.Add(copy);
        return copy as T;
    }

    /// <summary>
    /// Works through the opacity group, which is added if missing, and leaves the object's Active
    /// alone. Showing a panel this way therefore doesn't bring back one that was deactivated.
    /// </summary>
    private static void SetPanel(SceneObject panel, bool isShown)
    {
        var group = panel.GetOrAdd<OpacityGroup>();
        group.Alpha = isShown ? 1 : 0;
        group.Interactable = isShown;
        group.CatchesPointer = isShown;
    }

    /// <param name="useNineSixteenRatio">Counts within an upright area in the middle of the screen.</param>
    public static float GetUIPositionX(float xPercentage, bool useNineSixteenRatio = false)
    {
        var screen = Screen.Current;
        if (!useNineSixteenRatio) return xPercentage / 100 * screen.Width;
        // The area is as high as the screen and 9:16 in shape. On 1920 by 1080 it is 607.5 wide,
        // so 0 percent gives 960 - 303.75 = 656.25 and 100 percent gives 1263.75.
        var width = screen.Height * 9 / 16f;
        return screen.Width / 2f + xPercentage / 100 * width - width / 2;
    }

    public static float GetUIPositionY(float yPercentage) => yPercentage / 100 * Screen.Current.Height;

    /// <summary>
    /// Uses only the size of the rect, so the result is an offset within it: 25 percent of a width
    /// of 200 gives 50.
    /// </summary>
    public static float GetRectPositionX(float xPercentage, Rect rect) => xPercentage / 100 * rect.Width;
    public static float GetRectPositionY(float yPercentage, Rect rect) => yPercentage / 100 * rect.Height;

    /// <summary>A place given in percent of the canvas, counted from its middle.</summary>
    public static float GetCanvasPositionX(float xPercentage, Canvas canvas) =>
        (xPercentage - 50) / 100 * canvas.Object.Width * canvas.Object.LocalScale.X;
    /// <summary>
    /// The middle counts as 0, and lower places are negative. With a height of 800 and a scale of
    /// 0.5, 75 percent gives 0.25 * 800 * 0.5 = 100.
    /// </summary>
    public static float GetCanvasPositionY(float yPercentage, Canvas canvas) =>
        (yPercentage - 50) / 100 * canvas.Object.Height * canvas.Object.LocalScale.Y;

    /// <summary>Where a point of the world appears on the plane of a canvas.</summary>
    public static Vector3 ConvertWorldToCanvasPosition(Vector3 worldPos, Canvas targetCanvas,
        Camera? targetCamera = null)
    {
        // Takes the first camera that exists: the given one, the one of the canvas, then the main
        // one. With none of them the point comes back unchanged.
        var camera = targetCamera.OrNull() ?? targetCanvas.Camera.OrNull() ?? Camera.Main;
        return camera == null
            ? worldPos
            : camera.ToWorld(camera.ToScreen(worldPos), camera.Object.Position.Z + targetCanvas.PlaneDistance);
    }

    public static Vector3 GetWorldPositionOnPlane(Camera camera, Vector2 screenPosition, float z) =>
        camera.ToWorld(screenPosition, z);
    /// <summary>
    /// Differs from the overload above only in the order of its parameters.
    /// </summary>
    public static Vector3 GetWorldPositionOnPlane(Vector2 screenPosition, float z, Camera camera) =>
        camera.ToWorld(screenPosition, z);

    /// <summary>
    /// A share of the way from the middle of the screen to its right edge, in the world, at the distance of an object.
    /// </summary>
    public static float GetCameraConvertedPosX(Camera cam, float screenPercentage, SceneObject focus) =>
        GetConvertedPosXFromCameraZ(cam, screenPercentage, focus, cam.Object.Position.Z);

    /// <summary>
    /// A share of the way from the middle of the screen to its upper edge, in the world, at the distance of an object.
    /// </summary>
    public static float GetCameraConvertedPosY(Camera cam, float screenPercentage, SceneObject focus) =>
        GetConvertedPosYFromCameraZ(cam, screenPercentage, focus, cam.Object.Position.Z);

    /// <summary>
    /// A share of the way from the middle of the screen to its right edge, as if the camera stood at another depth.
    /// </summary>
    public static float GetConvertedPosXFromCameraZ(Camera cam, float screenPercentage, SceneObject focus,
        float camZ) => Seen(cam, focus, camZ).X / 2 * screenPercentage / 100;
    /// <summary>
    /// Halved because the percentage counts from the middle: if 20 units are in sight from bottom
    /// to top, 50 percent gives 20 / 2 * 50 / 100 = 5.
    /// </summary>
    public static float GetConvertedPosYFromCameraZ(Camera cam, float screenPercentage, SceneObject focus,
        float camZ) => Seen(cam, focus, camZ).Y / 2 * screenPercentage / 100;

    /// <summary>Scale and place with which an object looks the same on another canvas.</summary>
    public static ScaleAndPos MoveCanvasMaintainScaleandPos(SceneObject obj, Camera currentCam, Canvas currentCanvas,
        Camera newCam, Canvas newCanvas)
    {
        // The scale makes up for the difference between the canvases: 2 on a canvas scaled 0.5
        // becomes 2 * 0.5 / 0.25 = 4 on one scaled 0.25. The position keeps its offset from the
        // camera. The object itself isn't changed, so the caller has to apply the result.
        var (old, next) = (currentCanvas.Object.LocalScale, newCanvas.Object.LocalScale);
        return new ScaleAndPos(new Vector3(obj.LocalScale.X * old.X / next.X, obj.LocalScale.Y * old.Y / next.Y, 1),
            obj.Position - currentCam.Object.Position + newCam.Object.Position);
    }

    /// <summary>
    /// SeenSize gets a depth, not a distance, so the distance is added to the camera's own Z. With
    /// from at 0, the focus at 10 and the camera at -5, it is asked for depth 5.
    /// </summary>
    private static Vector2 Seen(Camera camera, SceneObject focus, float from) =>
        camera.SeenSize(camera.Object.Position.Z + Math.Abs(from - focus.Position.Z));

    /// <summary>Changes between ship and galaxy: the caller uncovers the window again.</summary>
    public static void ToggleGalaxyMapAsync(Action? endAction) =>
        Instance.Run(Instance.CoverFor(endAction), "Galaxy map");

    private IEnumerator<Wait> CoverFor(Action? endAction)
    {
        MenuPanelController.CloseAllMenuPanels();
        AlertController.TriggerQuickTransitionScreen(show: true);
        // The action must wait until the transition screen covers everything, or the change would
        // be seen.
        yield return Wait.Until(static () => AlertController.GetTransitionProgress() >= 1);
        endAction?.Invoke();
    }

    public static void RunActionSequence(Queue<Action>? queue)
    {
        // The step is taken out before it runs, so that a step which calls this method gets its
        // successor and not itself. A null or empty queue quietly ends the chain.
        if (queue != null && queue.TryDequeue(out var next)) next();
    }

    /// <summary>Each step of a queue runs the next one when it has ended.</summary>
    public static void CompileAndRunActions(Queue<Action> queue, params ReadOnlySpan<Action> actions)
    {
        // The steps are queued before the first one runs, because a step that ends at once looks
        // for its successor immediately. Steps already in the queue go first. No step of the queue
        // should still be running, since the next one starts here without waiting for it.
        foreach (var action in actions) queue.Enqueue(action);
        RunActionSequence(queue);
    }

    /// <summary>The name lets the rest of the queue be stopped.</summary>
    public static void CompileAndRunActions(string queueName, Queue<Action> queue, params ReadOnlySpan<Action> actions)
    {
        var named = Instance.actionQueues;
        // Entered before the first step runs, so that even this step can stop the queue by name.
        // An earlier queue of the same name is no longer reachable through it, and an empty name
        // isn't entered.
        if (queueName.Length > 0) named[queueName] = queue;
        CompileAndRunActions(queue, actions);
        // Steps without a duration may have used up the queue by now, and an empty queue has
        // nothing left to stop.
        if (queue.Count == 0) named.Remove(queueName);
    }

    public static void StopActionQueue(string actionQueueName)
    {
        // Only waiting steps are dropped. The one in progress runs to its end and then finds the
        // queue empty. An unknown name does nothing.
        if (Instance.actionQueues.Remove(actionQueueName, out var queue)) queue.Clear();
    }

    /// <summary>
    /// Belongs inside a queued action, as in () =&gt; MoveToAction(queue, ...), because the
    /// movement is created when this method is called and not when the queue reaches it.
    /// </summary>
    public static void MoveToAction(Queue<Action> queue, SceneObject target, Vector3 position, float time,
        Ease easeType = Ease.Linear, bool isLocal = false) =>
            Next(queue, isLocal ? target.MoveLocalTo(position, time) : target.MoveTo(position, time), easeType);

    /// <summary>
    /// The goal is worked out from the position at the time of the call, so within a queue it
    /// builds on where the earlier steps have left the object.
    /// </summary>
    public static void MoveByAction(Queue<Action> queue, SceneObject target, Vector3 amount, float time,
        Ease easeType = Ease.Linear) =>
            Next(queue, target.MoveTo(target.Position + amount, time), easeType);

    /// <summary>
    /// Adds to the scale and doesn't multiply it: a scale of 2 with an amount of 0.5 ends at 2.5.
    /// </summary>
    public static void ScaleByAction(Queue<Action> queue, SceneObject target, Vector3 scale, float time,
        Ease easeType = Ease.Linear) =>
            Next(queue, target.ScaleTo(target.LocalScale + scale, time), easeType);

    public static void ScaleToAction(Queue<Action> queue, SceneObject target, Vector3 scale, float time,
        Ease easeType = Ease.Linear) =>
            Next(queue, target.ScaleTo(scale, time), easeType);

    /// <summary>
    /// The queue goes on within the same call, and also if the target is already gone.
    /// </summary>
    public static void DestroyAction(Queue<Action> queue, SceneObject? target) =>
        RunAction(queue, () => target.OrNull()?.Destroy());

    public static void DeactivateAction(Queue<Action> queue, SceneObject? target) => RunAction(queue, () =>
    {
        if (target.IsAlive()) target.Active = false;
    });

    public static void RunActionSequenceAction(Queue<Action> queue, Action action) => RunAction(queue, action);

    /// <summary>
    /// For steps without a duration: the next one starts as soon as the action returns. A null
    /// action is skipped and the queue still goes on, but an exception in the action ends the
    /// chain.
    /// </summary>
    public static void RunAction(Queue<Action>? queue, Action? action)
    {
        action?.Invoke();
        RunActionSequence(queue);
    }

    /// <summary>
    /// The next step is tied to the end of the tween, which is what makes movements and scalings in
    /// a queue follow one another.
    /// </summary>
    private static void Next(Queue<Action> queue, Tween step, Ease ease) =>
        step.With(ease).Then(() => RunActionSequence(queue));

    /// <summary>Reads "255,128,0". What is missing or isn't a number counts as 0.</summary>
    public static Color ConvertStringToColor(string colorString)
    {
        var parts = colorString.Split(',');
        int Part(int at) =>
            at < parts.Length && int.TryParse(parts[at], CultureInfo.InvariantCulture, out var value) ? value : 0;
        // Only the first three parts count, so "10,x,30,40" gives 10, 0 and 30.
        return Color.Of(Part(0), Part(1), Part(2));
    }

    /// <summary>
    /// Counts 1024 * 1024 bytes as a megabyte and keeps the fraction: 1572864 gives 1.5.
    /// </summary>
    public static double ConvertBytesToMegabytes(long bytes) => bytes / 1024.0 / 1024.0;

    /// <summary>The digits without the point: 1.25 gives 125, 0.05 gives 5.</summary>
    public static int ConvertDoubleDecimalsToInt(double num) =>
        int.TryParse(
            num.ToString(CultureInfo.InvariantCulture).Replace(".", "", StringComparison.Ordinal).TrimStart('0'),
            CultureInfo.InvariantCulture, out var digits)
            ? digits
            : 0;
}
