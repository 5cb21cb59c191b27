/*
 * Checks how a UIStateController keeps and restores the looks of a button. A look comes either
 * from LoadDefaultState, which captures the components as they stand, or from a UIStateLook on a
 * child object. UpdateUIState then writes the look of the requested state to the live Label and
 * LayoutElement.
 */
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class UIStateTests
{
    [Fact]
    public void Switching_back_restores_each_look()
    {
        using var game = new TestGame();
        var thing = new SceneObject("Button");
        var label = thing.Add<Label>();
        var sizes = thing.Add<LayoutElement>();
        var states = thing.Add<UIStateController>();
        (label.Text, label.Color, sizes.PreferredWidth) = ("Off", Color.White, 40);
        states.nonHighlightStateElement.LoadDefaultState([thing]);
        (label.Text, label.Color, sizes.PreferredWidth) = ("On", Color.Black, 0);
        states.highlightStateElement.LoadDefaultState([thing]);
        // Matches the look now on the button. An update to the state that is already current
        // applies nothing, as "Changed since" shows below.
        states.curType = UIStateController.UIStateType.Highlight;

        states.UpdateUIState(UIStateController.UIStateType.Normal);
        Assert.Equal(("Off", Color.White, 40f), (label.Text, label.Color, sizes.PreferredWidth));
        label.Text = "Changed since";
        states.UpdateUIState(UIStateController.UIStateType.Normal);
        Assert.Equal("Changed since", label.Text);
        states.UpdateUIState(UIStateController.UIStateType.Highlight);
        // The width was 0 when this look was captured, and a 0 leaves the 40 in place.
        Assert.Equal(("On", Color.Black, 40f), (label.Text, label.Color, sizes.PreferredWidth));
    }

    [Fact]
    public void A_template_can_write_a_look()
    {
        using var game = new TestGame();
        var thing = new SceneObject("Button");
        var label = thing.Add<Label>();
        var look = new SceneObject("Look", thing).Add<UIStateLook>();
        (look.state, look.color, look.text) = (UIStateController.UIStateType.Highlight, Color.Black, "On");
        thing.Add<UIStateController>().UpdateUIState(UIStateController.UIStateType.Highlight);
        // The child only carries the look, so it ends up inactive.
        Assert.Equal(("On", Color.Black, false), (label.Text, label.Color, look.Object.Active));
    }
}
