using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class HookTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly List<string> calls = [];

    public void Dispose() => game.Dispose();

    private sealed class Probe : Component
    {
        public required List<string> Calls;
        public string Name = "";
        public Action? InFrame;

        protected override void OnCreated() => Calls.Add(Name + "created");
        protected override void OnEnabled() => Calls.Add(Name + "enabled");
        protected override void OnStart() => Calls.Add(Name + "start");
        protected override void OnFrame() { Calls.Add(Name + "frame"); InFrame?.Invoke(); }
        protected override void OnLateFrame() => Calls.Add(Name + "late");
        protected override void OnDisabled() => Calls.Add(Name + "disabled");
        protected override void OnDestroyed() => Calls.Add(Name + "destroyed");
    }

    private Probe Add(SceneObject thing, string name = "")
    {
        var probe = new Probe { Calls = calls, Name = name };
        thing.Add(probe);
        return probe;
    }

    private string Taken()
    {
        var text = string.Join(" ", calls);
        calls.Clear();
        return text;
    }

    [Fact]
    public void Hooks_run_in_their_order()
    {
        var thing = new SceneObject("thing");
        Add(thing);
        Assert.Equal("created enabled", Taken());
        game.Frame();
        Assert.Equal("start frame late", Taken());
        thing.Destroy();
        Assert.Equal("", Taken());
        game.Frame();
        Assert.Equal("disabled destroyed", Taken());
    }

    /// <summary>A signal that outlives scenes would otherwise keep each of them in memory.</summary>
    [Fact]
    public void A_signal_forgets_listeners_that_were_destroyed()
    {
        var (signal, values, last) = (new Signal(), new Signal<int>(), new object());
        for (var i = 0; i < 3; i++)
        {
            var thing = new SceneObject("thing");
            signal.Add(thing, static () => { });
            values.Add(thing, static _ => { });
            thing.DestroyNow();
        }
        signal.Add(last, static () => { });
        values.Add(last, static _ => { });
        signal.RemoveFor(last);
        values.RemoveFor(last);
        Assert.True(signal.IsEmpty && values.IsEmpty);
    }

    [Fact]
    public void A_hidden_object_is_created_inside_its_first_activation()
    {
        var parent = new SceneObject("parent") { Active = false };
        Add(new SceneObject("child", parent));
        game.Frame();
        Assert.Equal("", Taken());

        parent.Active = true;
        Assert.Equal("created enabled", Taken());
        parent.Active = false;
        parent.Active = true;
        Assert.Equal("disabled enabled", Taken());
        game.Frame();
        Assert.Equal("start frame late", Taken());
    }

    [Fact]
    public void An_object_made_in_a_frame_starts_before_it_is_drawn()
    {
        var maker = Add(new SceneObject("maker"), "m-");
        maker.InFrame = () =>
        {
            maker.InFrame = null;
            Add(new SceneObject("new"), "n-");
        };
        game.Frame();
        Assert.Equal("m-created m-enabled m-start m-frame n-created n-enabled n-start m-late n-late", Taken());
    }

    [Fact]
    public void A_hook_that_throws_is_logged_and_stops_nothing_else()
    {
        Add(new SceneObject("bad")).InFrame = () => throw new InvalidOperationException("broken hook");
        Add(new SceneObject("good"), "good-");
        calls.Clear();
        game.Frame();
        game.ExpectError("broken hook");
        Assert.Contains("good-frame", calls);
    }

    [Fact]
    public void Destroyed_objects_are_gone_for_everybody_at_once()
    {
        var parent = new SceneObject("parent");
        var child = new SceneObject("child", parent);
        var probe = Add(child);
        IDestroyable seenByInterface = probe;

        parent.Destroy();

        Assert.False(probe.IsAlive());
        Assert.False(seenByInterface.IsAlive());
        Assert.Null(child.OrNull());
        Assert.Null(World.Current.Find<Probe>());
        Assert.Equal("child", child.Name);
        child.Active = false;
        child.SetParent(null);
        Assert.False(child.ActiveInScene);
    }

    [Fact]
    public void Children_may_be_removed_while_a_loop_goes_through_them()
    {
        var parent = new SceneObject("parent");
        for (var i = 0; i < 5; i++) _ = new SceneObject("child " + i, parent);
        parent.Children[2].Tag = "DoNotDestroy";

        parent.DestroyChildren();
        _ = new SceneObject("new", parent);

        Assert.Equal(["child 2", "new"], parent.Children.ToArray().Select(c => c.Name));
    }

    [Fact]
    public void Components_are_found_by_class_or_interface_even_on_hidden_children()
    {
        var parent = new SceneObject("parent");
        var hidden = new SceneObject("hidden", parent) { Active = false };
        var probe = Add(hidden);
        Assert.Same(probe, parent.GetBelow<Probe>());
        Assert.Null(parent.GetBelow<Probe>(includeInactive: false));
        Assert.Same(probe, new SceneObject("deep", hidden).GetAbove<IDestroyable>());
        probe.Remove();
        Assert.Null(parent.GetBelow<Probe>());
    }
}
