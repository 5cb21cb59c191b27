using Quorvane.Window;

namespace Quorvane;

// Kept apart from the rest, which tests use without a window.
internal sealed partial class SteppedGame
{
    public void Save(RaylibWindow window, string path, bool waits = true) =>
        window.SavePicture(path, loop.Picture, loop.Background, Window.Width, Window.Height, waits);
}
