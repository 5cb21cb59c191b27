using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class Barkeeper : SingletonManager<Barkeeper>
{
    public int Adopted { get; private set; }
    public Barkeeper? SelfWhenMade { get; private set; }

    protected override void OnCreated() => SelfWhenMade = Instance;
    protected override void OnExist() => Adopted++;
}

public sealed class Stage : TempSingleton<Stage>;

public sealed class SingletonTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_singleton_is_made_once_and_can_be_found_while_it_is_made()
    {
        Assert.False(Barkeeper.HasInstance);
        var made = Barkeeper.Instance;
        Assert.Same(made, Barkeeper.Instance);
        Assert.Same(made, made.SelfWhenMade);
        Assert.Equal((0, "(singleton) " + typeof(Barkeeper).FullName), (made.Adopted, made.Object.Name));
    }

    [Fact]
    public void A_singleton_that_is_already_in_the_scene_is_used()
    {
        var placed = new SceneObject("Bar").Add<Barkeeper>();
        Assert.Same(placed, Barkeeper.Instance);
        Assert.Equal(1, placed.Adopted);
    }

    [Fact]
    public void Of_two_singletons_the_first_is_used_and_the_mistake_is_logged()
    {
        var first = new SceneObject("A").Add<Stage>();
        new SceneObject("B").Add<Stage>();
        Assert.Same(first, Stage.Instance);
        game.ExpectError("there should never be more than 1 singleton");
        Assert.Same(first, Stage.Instance);
    }

    [Fact]
    public void A_destroyed_manager_does_not_come_back()
    {
        Barkeeper.Instance.Object.Destroy();
        game.Frame();
        Assert.Null(Barkeeper.Instance);
        Assert.False(Barkeeper.HasInstance);
    }

    [Fact]
    public void A_scenes_singleton_isnt_created_by_itself()
    {
        Assert.Null(Stage.Instance);
        new SceneObject("A").Add<Stage>().Object.Destroy();
        var next = new SceneObject("B").Add<Stage>();
        Assert.Same(next, Stage.Instance);
    }
}
