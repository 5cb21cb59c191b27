/*
 * Tries the hand on menu panels: tabs, sliders, lists, rows and text fields. Play opens one panel
 * after another through Open and runs the trials that belong to it, so their order matters: each
 * group relies on the panel opened just before. A trial returns the expected result beside the one
 * found.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;
using static Quorvane.Bench.LivingHand;

namespace Quorvane.Bench;

internal sealed class HandInPanels : HandTrial
{
    public override void Play()
    {
        var settings = Open<SettingsMenuPanel>(static () => MenuPanelController.OpenMenuPanel("SettingsMenuPanel",
            MainSceneController.Instance!.GetMenuPanel()));
        TryClicks("tabs", (times, slip) =>
        {
            var tab = Random.Next(6);
            Hand.Click(settings.tabButtons[tab], times, slip);
            return (true, settings.tabPanels[tab].Active);
        });
        // The tab trials leave a random tab open, so a fixed one is shown before a slider is
        // looked for.
        settings.ShowTab(2, playSound: false);
        Home.Game.Frames(30);
        var slider = World.Current.Find<Slider>()!;
        Try("sliders follow from the first pixel", () =>
        {
            // The start between 0.2 and 0.7 leaves room to rise. The frame after it lets the knob
            // reach its place before the hand presses there.
            var before = slider.Value = 0.2f + Random.NextSingle() / 2;
            Home.Game.Frame();
            Home.Hand.Press(Seen(slider.Knob!).Center);
            Home.Hand.MoveTo(Home.Hand.At + new Vector2(2, 0));
            Home.Hand.Release();
            return (true, slider.Value > before);
        });
        Try("sliders are dragged", () =>
        {
            var goal = Random.NextSingle();
            // The goal is a share of the knob's track, with no width so that the hand meets it
            // exactly. On a track from 100 to 300, a goal of 0.25 is at 150.
            Hand.Drag(() => Seen(slider.Knob!), () =>
                Seen(slider.Knob!.Parent!) is var way ? way with { X = way.X + goal * way.Width, Width = 0 } : default);
            return (true, MathF.Abs(slider.Share - goal) < 0.05f);
        });
        var ladder = Open<LadderMenuPanel>(static () => LadderMenuPanel.Open(LadderMenuTab.TopCaptains));
        var list = ladder.captainsList.Object.GetBelow<ScrollArea>()!;
        Try("lists are dragged", () =>
        {
            var before = list.Offset.Y;
            // Drags toward the half with more room, so that the end of the list can't stop it:
            // with a range of 400, an offset of 100 gives 60 and one of 300 gives -60. The offset
            // must change in the direction of the drag.
            var way = before < list.Range.Y / 2 ? 60 : -60;
            Hand.Drag(Seen(list.Object).Center, new(0, way));
            Home.Game.Frames(60);
            return (Math.Sign(way), Math.Sign(list.Offset.Y - before));
        });
        ladder = Open<LadderMenuPanel>(static () => LadderMenuPanel.Open(LadderMenuTab.TopAlliances));
        TryClicks("rows", (times, slip) =>
        {
            var row = Any(World.Current.FindAll<AllianceMenuSearchResultsSelection>());
            // The name is read before the click, while the row is surely still there.
            var fleet = row.allianceNameText.Text;
            Hand.Click(() => Seen(row.Object) is var whole ? whole with { Width = whole.Width / 2 } : default, times,
                slip);
            Home.Settle();
            var opened = MenuPanelController.GetVisibleMenuPanel();
            // Goes back to the ladder so that the next attempt finds rows again. If no other panel
            // opened, the ladder itself must stay.
            if (opened != ladder) MenuPanelController.LeaveTop();
            Home.Settle();
            return (fleet, (opened as AllianceMenuPanel)?.QvAlliance?.AllianceName);
        });
        var field = Open<SearchUsersMenuPanel>(static () => MenuPanelController.OpenMenuPanel("UserSearchMenuPanel",
            MainSceneController.Instance!.GetMenuPanel())).Object.GetBelow<InputField>()!;
        TryClicks("text fields", (times, slip) =>
        {
            // Setting the text again removes the letter typed by the attempt before. The click
            // lands in the right half, behind the short text, so the new letter must come last.
            field.Text = "Ab";
            Hand.Click(() => Seen(field.Object) is var frame
                ? frame with { X = frame.Center.X, Width = frame.Width / 2 }
                : default, times, slip);
            Home.Hand.Type("c");
            return ("Abc", field.Text);
        });
    }

    /// <summary>
    /// Opens a panel with no other one left over, and waits until it has settled. Find goes by
    /// type, so the action has to open a T.
    /// </summary>
    private T Open<T>(Action open) where T : MenuPanel
    {
        MenuPanelController.CloseAllMenuPanels();
        Home.Game.Frames(60);
        open();
        Home.Settle();
        return World.Current.Find<T>()!;
    }
}
