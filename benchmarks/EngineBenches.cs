/*
 * Times the engine's basic work: objects, positions, idle frames, texts, lists and drawing. Each
 * benchmark opens a session, puts it in use, builds its scene and then repeats the measured part,
 * mostly through Program.Best, which keeps the fastest run. Most of them step a FrameLoop on a
 * headless window; Drawing needs a real one. Lists and Drawing return a ratio of two times
 * measured on the same machine, so their limits depend less on its speed.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;
using Quorvane.Window;

namespace Quorvane.Bench;

/// <summary>10,000 objects made and destroyed with their hooks: under 50 ms.</summary>
internal sealed class Objects : IBench
{
    public string Name => "objects";
    public string Unit => "ms";
    public double Limit => 50;

    /// <summary>
    /// Overrides the hooks with next to no work, so that the time is the engine's own cost of
    /// calling them.
    /// </summary>
    private sealed class Probe : Component
    {
        public static int Calls;
        protected override void OnCreated() => Calls++;
        protected override void OnEnabled() => Calls++;
        protected override void OnFrame() => Calls++;
        protected override void OnDisabled() => Calls++;
        protected override void OnDestroyed() => Calls++;
    }

    public double Run()
    {
        using var session = new Session();
        using var scope = session.Use();
        var loop = new FrameLoop(new HeadlessWindow());
        return Program.Best(20, () =>
        {
            var parent = new SceneObject("parent");
            // The children are destroyed through their parent, as a whole tree.
            for (var i = 0; i < 10000; i++) new SceneObject("child", parent).Add<Probe>();
            parent.Destroy();
            // Inside the measured part, so that whatever destruction leaves to the next frame is
            // counted as well.
            loop.Frame();
        });
    }
}

/// <summary>A tree of 1,600 objects, moved and read in each of 4,000 steps: under 50 ms.</summary>
internal sealed class Steps : IBench
{
    public string Name => "steps";
    public string Unit => "ms";
    public double Limit => 50;

    public double Run()
    {
        using var session = new Session();
        using var scope = session.Use();
        _ = new FrameLoop(new HeadlessWindow());
        var ship = new SceneObject("ship");
        var crew = new List<SceneObject>();
        // 40 rooms with 39 crew each make 1,560 walkers; with the rooms and the ship that is 1,601
        // objects.
        for (var room = 0; room < 40; room++)
        {
            var made = new SceneObject("room", ship) { LocalPosition = new(room * 25, 0, 0) };
            for (var i = 0; i < 39; i++) crew.Add(new SceneObject("crew", made) { LocalPosition = new(i, 0, 0) });
        }
        var all = crew.ToArray();
        float sum = 0;
        var best = Program.Best(10, () =>
        {
            for (var step = 0; step < 4000; step++)
            {
                // Moves the root between 0 and 15, so the position of every walker, two levels
                // below, changes in each step and can't be reused from the last one.
                ship.LocalPosition = new Vector3(step & 15, 0, 0);
                foreach (var walker in all) sum += walker.Position.X;
            }
        });
        // Using the sum keeps the reads from being optimized away. A NaN would also break the
        // limit, since no comparison with it is true.
        return float.IsNaN(sum) ? double.NaN : best;
    }
}

/// <summary>Bytes that an idle screen allocates in a frame: none.</summary>
internal sealed class Idle : IBench
{
    public string Name => "idle";
    public string Unit => "bytes";
    public double Limit => 0;

    public double Run()
    {
        using var session = new Session();
        using var scope = session.Use();
        var loop = new FrameLoop(new HeadlessWindow());
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.ScaleFactor = 2;
        Templates.Current.Get("Gallery").Make(canvas.Object).Fill();
        // Lets the screen settle first: what its first frames allocate would otherwise count as
        // idle cost.
        for (var i = 0; i < 200; i++) loop.Frame();
        return Memory.AllocatedBy(() =>
        {
            // An average over 100 frames with a limit of 0, so even a single byte in one of them,
            // 0.01 a frame, breaks it.
            for (var i = 0; i < 100; i++) loop.Frame();
        }) / 100.0;
    }
}

/// <summary>
/// 300 texts of a panel measured and laid out, with their letters already known: under half a millisecond.
/// </summary>
internal sealed class Texts : IBench
{
    public string Name => "texts";
    public string Unit => "ms";
    public double Limit => 0.5;

    public double Run()
    {
        using var session = new Session();
        using var scope = session.Use();
        // Every fifth text has a colour tag, 60 of 300: number 10 is "Level 10" with a lime "+3",
        // number 11 plain "Reactor 11".
        var texts = Enumerable.Range(0, 300)
            .Select(i => i % 5 == 0 ? $"Level {i} <color=lime>+{i % 7}</color>" : $"Reactor {i}").ToArray();
        // The first runs may meet letters that are still unknown; the best of 2,000 leaves them
        // out.
        return Program.Best(2000, () =>
        {
            foreach (var text in texts)
            {
                TextLayout.Measure(text, new TextStyle(), float.PositiveInfinity, 2);
                TextLayout.Of(text, new TextStyle(), 100, 20, 2);
            }
        });
    }
}

/// <summary>A list of 10,000 rows against one of 100, scrolling: at most 1.1 times the frame time.</summary>
internal sealed class Lists : IBench
{
    public string Name => "lists";
    public string Unit => "times";
    public double Limit => 1.1;

    private sealed class Rows(int count, Template cell) : IListSource
    {
        public int Count => count;
        /// <summary>
        /// Heights repeat as 14, 18, 22, 26 and 30, so the list can't take one height for all rows.
        /// 100 rows come to 2,200.
        /// </summary>
        public float HeightOf(int row) => 14 + row % 5 * 4;
        public SceneObject CellFor(RecyclingList list, int row)
        {
            var made = list.Cell(cell);
            // Set at every call, so that a cell which showed another row before can't keep its
            // text.
            made.Get<Label>()!.Text = row % 2 == 0 ? "An entry" : "Another one";
            return made;
        }
    }

    public double Run()
    {
        // Both runs are made once before they count: the code gets faster as it runs.
        Measure(100);
        Measure(10000);
        var few = Measure(100);
        var many = Measure(10000);
        Console.WriteLine($"100 frames with few rows {few:0.00} ms, with many {many:0.00} ms");
        return many / few;
    }

    /// <summary>
    /// Returns the best time of 100 frames in a fresh session, so the two sizes share no scene.
    /// </summary>
    private static double Measure(int rows)
    {
        using var session = new Session();
        using var scope = session.Use();
        var loop = new FrameLoop(new HeadlessWindow());
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var list = Templates.Current.Get("Widgets/ScrollList").Make<RecyclingList>(canvas.Object);
        list.Object.SizeDelta = new Vector2(200, 400);
        var cell = SceneObject.Apart("cell");
        cell.Add<Label>();
        list.Source = new Rows(rows, new Template("cell", cell));
        var way = 0f;
        return Program.Best(30, () =>
        {
            for (var i = 0; i < 100; i++)
            {
                // Scrolls on by 7 a frame and goes on where the last run stopped. The cap at 1,000
                // keeps the long list to its first part, so both sizes scroll alike as long as the
                // short one reaches that far.
                way = (way + 7) % Math.Min(1000, list.Range.Y);
                list.Offset = new Vector2(0, way);
                loop.Frame();
            }
        });
    }
}

/// <summary>
/// 5,000 sprites and 2,000 widgets against the same quads drawn directly: at most 1.5 times the frame time.
/// </summary>
internal sealed class Drawing : IBench
{
    public string Name => "drawing";
    public string Unit => "times";
    public double Limit => 1.5;

    public double Run()
    {
        using var session = new Session();
        using var scope = session.Use();
        using var window = new RaylibWindow("Drawing", 1280, 720) { TargetRate = 0 };
        var loop = new FrameLoop(window);
        Fill();
        for (var i = 0; i < 20; i++) loop.Frame();
        // Timed before the plain drawing, which needs the picture that these frames leave in the
        // loop.
        var ours = Program.Best(60, loop.Frame);

        using var plain = new PlainDrawing();
        for (var i = 0; i < 20; i++) plain.Time(loop.Picture);
        // Draws the same picture again and takes the fastest of 60 as well, so that both sides of
        // the ratio are found alike.
        var direct = Enumerable.Range(0, 60).Min(_ => plain.Time(loop.Picture));
        Console.WriteLine(
            $"{loop.Picture.Vertices.Length / 4} quads: {ours:0.00} ms, with plain calls {direct:0.00} ms");
        return ours / direct;
    }

    private static void Fill()
    {
        new SceneObject("eye") { LocalPosition = new(0, 0, -100) }.Add<Camera>();
        var sprites =
            Sprites.Current.BuiltIn.Where(s => s.Name.StartsWith("icon.", StringComparison.Ordinal)).ToArray();
        // A fixed seed puts everything in the same places each time, which keeps results
        // comparable.
        var random = new Random(1);
        for (var i = 0; i < 5000; i++)
        {
            var thing = new SceneObject("sprite")
            {
                LocalPosition = new(random.Next(-620, 620), random.Next(-340, 340), i % 100)
            };
            thing.Add<Image>().Sprite = sprites[i % sprites.Length];
        }
        var canvas = new SceneObject("Canvas");
        canvas.Add<Canvas>();
        for (var i = 0; i < 2000; i++)
        {
            var thing = new SceneObject("widget", canvas)
            {
                AnchoredPosition = new(random.Next(-620, 620), random.Next(-340, 340)), SizeDelta = new(16, 16)
            };
            // A widget is an image with a button on a canvas, unlike the bare sprites above, so
            // both ways of drawing are covered.
            thing.Add<Image>().Sprite = sprites[i % sprites.Length];
            thing.Add<Button>();
        }
    }
}
