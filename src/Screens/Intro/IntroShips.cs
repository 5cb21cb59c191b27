/*
 * Shows the starting ships as a ring the player can turn, and sends the chosen one to the server.
 * Prepare must run first, as it fills the list and connects the pointer events; Show then keeps
 * the captain whom the info text and the request read. Taps and swipes both end in
 * ChangeShipSelection, which moves the choice and redraws row and text from it. After a successful
 * request SelectShip starts WarpOut, which leads to the last page, where EndWarp fades the light.
 * The animating flag of the intro controller blocks input during all of these moves.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The first ships side by side: one in the middle, its neighbours cut by the window. The chosen one jumps away.
/// </summary>
public sealed class IntroShips : Component
{
    /// <summary>
    /// Chosen, Taken and Aside are scales; Apart is the step between neighbours in the row. A swipe
    /// must exceed SwipeDistance, so one of exactly 50 does nothing.
    /// </summary>
    private const float Chosen = 1, Taken = 1.5f, Aside = 0.7f, AsideAlpha = 0.5f, Apart = 264, SwipeDistance = 50,
        OutOfSight = 9999;

    /// <summary>How much faster the stars fly by at the end.</summary>
    private const float WarpSpeed = 4;
    private const int FirstPurchaseHours = 24;

    public SceneObject shipLayer = null!;
    public PointerEvents touchScreen = null!;
    public SceneObject story06ShipInfoPanel = null!;
    public Image captainProfileImage = null!;
    public Label shipNameText = null!;
    public Label shipDescriptionText = null!;
    public Label raceText = null!;
    public Button confirmShipButton = null!;
    public Image warpEffect = null!;
    public Image blueBackground = null!;

    /// <summary>Stars that fly past.</summary>
    public OpacityGroup warpBackground = null!;

    /// <summary>Seconds from one ship to the next.</summary>
    public float shipDefaultAnimTime { get; set; } = 0.5f;

    /// <summary>
    /// Sorted by design id. ShipChoice is an index into this list, and ShowInfo uses the same index
    /// for the captain's portrait.
    /// </summary>
    private readonly List<(ShipDesign Design, SceneObject Object)> ships = [];
    private IntroCaptain captain = null!;
    private int choice;

    /// <summary>Wraps at both ends.</summary>
    public int ShipChoice
    {
        get => choice;
        // The remainder of a negative number is negative in C#, hence the second step: with 3
        // ships, -1 gives -1, then 2. An empty list gives 0 instead of a division by zero.
        set => choice = ships.Count == 0 ? 0 : (value % ships.Count + ships.Count) % ships.Count;
    }

    private static IntroSceneController Intro => IntroSceneController.Instance!;

    /// <summary>A picture for each first ship.</summary>
    public void Prepare()
    {
        // Only designs of level 1 that need no other ship, neither as a requirement nor to unlock
        // them.
        var first = DesignTables.ShipDesigns.All.Where(static design => design is
        {
            ShipLevel: 1, RequiredShipDesignId: 0, UnlockFromShipDesignId: 0,
            ShipType: ShipType.Player or ShipType.Both
        });
        foreach (var design in first.OrderBy(static design => design.ShipDesignId))
        {
            var thing = new SceneObject(design.ShipDesignName, shipLayer);
            // Invisible until Show calls Arrange, which fades the ships in.
            thing.Add<OpacityGroup>().Alpha = 0;
            var picture = thing.Add<Image>();
            picture.CatchesPointer = false;
            picture.SetImageSprite(design.ExteriorSprite);
            ThrusterAnimator1.CreateThrusters(thing, design);
            ships.Add((design, thing));
        }
        // "EndDrag" only reaches an object that takes drags.
        touchScreen.On(PointerKind.BeginDrag).Add(this, static _ => { });
        touchScreen.On(PointerKind.EndDrag).Add(this, data => Swipe(data.Position.X - data.PressPosition.X));
        touchScreen.On(PointerKind.Click).Add(this, data => Tap(data.Position));
    }

    public void Show(IntroCaptain chosen)
    {
        captain = chosen;
        // The first ship shown is a random one. Otherwise most players would take the same one.
        ShipChoice = Random.Shared.Next(Math.Max(1, ships.Count));
        // SelectShip switches the button and the touch area off, so they are switched on again
        // here.
        confirmShipButton.Interactable = true;
        touchScreen.Object.Active = true;
        Arrange(time: 0);
        ShowInfo();
    }

    /// <summary>The player goes back to an earlier page.</summary>
    public void PutAway()
    {
        foreach (var (_, thing) in ships) thing.Get<OpacityGroup>()!.FadeTo(0, seconds: 0.5);
    }

    public void ChangeShipSelection(int modifier)
    {
        // Input during a move is dropped, not queued. With a single ship there is nothing to turn.
        if (modifier == 0 || Intro.animating || ships.Count < 2) return;
        IntroSceneController.Click();
        Intro.animating = true;
        ShipChoice += modifier;
        // Arrange and ShowInfo read ShipChoice, so it has to change before them. The flag is
        // released after the same time as the move takes.
        Arrange(shipDefaultAnimTime);
        ShowInfo();
        Motion.After(this, shipDefaultAnimTime, static () => Intro.animating = false);
    }

    public void SelectShip()
    {
        if (Intro.animating) return;
        // Stays set through the request, its retries and the jump, until the last page has
        // settled. A second press therefore can't send a second choice.
        Intro.animating = true;
        NotificationController.SendNotification("New Captains Welcome!".Translate(),
            "Today: New captains get a 10 percent bonus on first vorazir order!".Translate(),
            Clock.Current.DeviceUtc.AddHours(FirstPurchaseHours), NotificationType.FirstPurchaseSale, identifier: 0);
        touchScreen.Object.Active = false;
        confirmShipButton.Interactable = false;
        IntroSceneController.Click();
        // The request is passed as a function because Send may have to repeat it. WarpOut runs
        // only after a success.
        Intro.Send(done => ShipManager.Instance.ChooseShip(captain.selectedGender, captain.selectedRace,
            ships[ShipChoice].Design.ShipDesignId, done), () => Run(WarpOut()));
    }

    /// <summary>The light of the jump fades behind the last page.</summary>
    public void EndWarp()
    {
        warpEffect.FadeTo(0, seconds: 1);
        warpBackground.FadeTo(0, seconds: 1);
    }

    /// <summary>A tap beside the ship in the middle leads to the next one on that side.</summary>
    private void Tap(Vector2 point)
    {
        var chosen = ships[ShipChoice].Object;
        // Beside the ship, the half of the screen decides: at a width of 800, a tap at 500 is
        // right of 400 and gives 1.
        if (!chosen.Rect.Contains(chosen.ToLocalPoint(point)))
            ChangeShipSelection(point.X > Screen.Current.Width / 2f ? 1 : -1);
    }

    private void Swipe(float distance)
    {
        // The ships follow the finger: a swipe to the right, say 60, brings in the left neighbour,
        // so the step is -1.
        if (Math.Abs(distance) > SwipeDistance) ChangeShipSelection(distance > 0 ? -1 : 1);
    }

    private void Arrange(float time)
    {
        for (var i = 0; i < ships.Count; i++)
        {
            // Counted from the choice, the short way round: below 0 on its left.
            var place = (i - ShipChoice + ships.Count) % ships.Count;
            // With 5 ships and choice 4, ship 0 gets place 1 on the right, while ship 2 gets 3,
            // which becomes -2. With 4 ships, the one opposite keeps place 2 and stands on the
            // right.
            if (place > ships.Count / 2) place -= ships.Count;
            var (thing, isChosen) = (ships[i].Object, place == 0);
            var scale = isChosen ? Chosen : Aside;
            // A ship that moves from one end to the other passes behind those between.
            if (thing.AnchoredPosition.X * place < 0) thing.SetFirst();
            thing.MoveAnchoredTo(new Vector2(place * Apart, 0), time).With(Ease.QuadInOut);
            thing.ScaleTo(new Vector3(scale, scale, 1), time);
            thing.Get<OpacityGroup>()!.FadeTo(isChosen ? 1 : AsideAlpha, time / 2);
        }
    }

    private void ShowInfo()
    {
        var design = ships[ShipChoice].Design;
        shipNameText.Text = design.ShipDesignName;
        shipDescriptionText.Text = design.ShipDescription;
        raceText.Text = IntroTexts.People(design.RaceId).Translate();
        // A captain with fewer designs than there are ships gives null here instead of an
        // exception.
        captainProfileImage.SetImageSprite(captain.validCharacterDesigns.ElementAtOrDefault(ShipChoice)?.ProfileSprite,
            nativeSize: false);
    }

    /// <summary>
    /// Takes 4 seconds up to the next page: 1 to grow in the middle, 2 to build up the light, 1 to
    /// fly off.
    /// </summary>
    private IEnumerator<Wait> WarpOut()
    {
        AnalyticsHelper.LogEvent("complete_registration", "username", UserManager.Instance.user.Name);
        SoundManager.Instance.PlaySound("warp_warmup.ogg");
        story06ShipInfoPanel.GetOrAdd<OpacityGroup>().FadeTo(0, seconds: 0.5)
            .Then(() => story06ShipInfoPanel.Active = false);
        foreach (var (_, other) in ships.Where((_, i) => i != ShipChoice))
            other.Get<OpacityGroup>()!.FadeTo(0, seconds: 0.5);
        // Cancels the layer's own vertical offset: if the layer sits at 40, the ship moves to -40
        // within it.
        var (ship, middle) = (ships[ShipChoice].Object, -shipLayer.AnchoredPosition.Y);
        ship.MoveAnchoredTo(new Vector2(0, middle), seconds: 1).With(Ease.QuadOut);
        ship.ScaleTo(new Vector3(Taken, Taken, 1), seconds: 1).With(Ease.QuadOut);
        yield return Wait.Seconds(1);

        ship.GetBelow<ThrusterAnimator1>()?.Flare();
        blueBackground.Object.Active = true;
        warpBackground.Object.Active = true;
        warpEffect.Object.Active = true;
        warpEffect.FadeTo(0.35f, seconds: 1);
        warpBackground.Alpha = 0;
        warpBackground.FadeTo(0.75f, seconds: 1);
        // Runs for 3 seconds, past the next wait of 2, so the stars reach full speed just as the
        // ship is gone.
        Motion.Count(this, start: 1, WarpSpeed, seconds: 3, SetWarpSpeed).With(Ease.QuadIn);
        // The ship first drifts back a tenth of the layer's width, then shoots off to the right.
        ship.MoveAnchoredTo(new Vector2(-shipLayer.Width * 0.1f, middle), seconds: 2).With(Ease.QuadOut);
        yield return Wait.Seconds(2);

        SoundManager.Instance.PlaySound("warp_transition.ogg");
        blueBackground.FadeTo(1, seconds: 1);
        ship.MoveAnchoredTo(new Vector2(OutOfSight, middle), seconds: 1).With(Ease.QuadIn);
        yield return Wait.Seconds(1);
        // The stars slow down again for the last page.
        Motion.Count(this, WarpSpeed, end: 1, seconds: 1, SetWarpSpeed);
        // ContinueClicked would do nothing here, because animating is still set.
        Intro.ContinueStory();
    }

    private void SetWarpSpeed(float speed)
    {
        foreach (var stars in warpBackground.Object.GetAll<Animator>()) stars.Speed = speed;
    }
}
