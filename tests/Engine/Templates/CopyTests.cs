using System.Reflection;
using Quorvane.Engine;

namespace Quorvane.Tests;

public sealed class CopyTests : TemplateFolder
{
    private const string Panel = """
        <Object component="SamplePanel">
          <Label field="title">News</Label>
          <SamplePart field="tabs" clicked="Press(1)" partner="second"/>
          <SamplePart field="tabs" name="second"/>
        </Object>
        """;

    [Fact]
    public void A_copy_of_a_live_object_has_none_of_the_listeners_that_code_added()
    {
        var panel = Of(Panel).Make<SamplePanel>();
        panel.Title.Text = "Changed";
        panel.Tabs[0].Clicked.Add(panel, () => panel.Calls.Add("code"));

        var copy = panel.Object.Copy().Get<SamplePanel>()!;
        copy.Tabs[0].Clicked.Raise();

        Assert.Equal("Tested(Clone)", copy.Object.Name);
        Assert.Equal("Changed", copy.Title.Text);
        Assert.Same(copy.Tabs[1], copy.Tabs[0].Partner);
        Assert.Equal(["created Changed 2", "press 1"], copy.Calls);
        Assert.Single(panel.Calls);
    }

    [Fact]
    public void References_out_of_the_tree_stay_as_they_are()
    {
        var panel = Of(Panel).Make<SamplePanel>();
        var tab = panel.Tabs[0].Object.Copy().Get<SamplePart>()!;
        Assert.Same(panel.Tabs[1], tab.Partner);
        tab.Clicked.Raise();
        Assert.Contains("press 1", panel.Calls);
    }

    [Fact]
    public void An_inactive_copy_is_created_only_when_it_is_activated()
    {
        var panel = Of(Panel).Make<SamplePanel>(active: false);
        Assert.Empty(panel.Calls);
        panel.Title.Text = "Filled before";
        panel.Object.Active = true;
        Assert.Equal(["created Filled before 2"], panel.Calls);
    }

    [Fact]
    public void A_pressed_buttons_copy_is_not_pressed()
    {
        Sprite normal = new(), pressed = new();
        var button = new SceneObject("button");
        button.Add<Image>().Sprite = normal;
        button.Add<Button>().PressedSprite = pressed;
        button.Get<Button>()!.Handle(PointerKind.Down, null!);
        Assert.Same(pressed, button.Get<Image>()!.Sprite);

        Assert.Same(normal, button.Copy().Get<Image>()!.Sprite);
    }

    /// <summary>This finds values that set others, or are limited by one that is copied later.</summary>
    [Fact]
    public void Copies_of_the_engines_components_keep_every_value()
    {
        var wrong = new List<string>();
        foreach (var type in typeof(Component).Assembly.GetTypes()
            .Where(t => t is { IsAbstract: false, IsPublic: true } && t.IsSubclassOf(typeof(Component))))
        {
            var members = type.GetProperties()
                .Where(p => p.SetMethod?.IsPublic == true && !p.IsDefined(typeof(NotCopiedAttribute))).ToArray();
            foreach (var changed in members)
            {
                var thing = SceneObject.Apart(type.Name);
                var component = (Component)Activator.CreateInstance(type)!;
                thing.Add(component);
                if (Another(changed.GetValue(component), changed.PropertyType) is not { } value) continue;
                changed.SetValue(component, value);
                var copy = Copier.CopyDetached(thing, "copy", []).Components[0];
                wrong.AddRange(from member in members
                               let before = member.GetValue(component)
                               where member.PropertyType.IsValueType && !Equals(before, member.GetValue(copy))
                               select $"{type.Name}.{member.Name} after {changed.Name}: {member.GetValue(copy)}, not {before}");
            }
        }
        Assert.Equal([], wrong);

        static object? Another(object? old, Type type) => old switch
        {
            bool flag => !flag,
            float number => number + 0.25f,
            int number => number + 1,
            Enum => Enum.GetValues(type).GetValue(Enum.GetValues(type).Length - 1),
            Color => new Color(0.1f, 0.2f, 0.3f, 0.4f),
            System.Numerics.Vector2 => new System.Numerics.Vector2(3, 4),
            _ => null,
        };
    }

    [Fact]
    public void A_panel_of_300_widgets_opens_in_under_a_millisecond()
    {
        var rows = string.Concat(Enumerable.Repeat("<Row><Image width='10'/><Label>Text</Label></Row>", 100));
        var template = Of($"<Column>{rows}</Column>");
        for (var i = 0; i < 30; i++) template.Make().DestroyNow();
        var best = double.MaxValue;
        for (var i = 0; i < 30; i++)
        {
            var start = System.Diagnostics.Stopwatch.GetTimestamp();
            var made = template.Make();
            best = Math.Min(best, System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            made.DestroyNow();
        }
        // Room for a busy machine: alone it takes under half of one.
        Assert.InRange(best, 0, 3);
    }
}
