using Quorvane;
using Quorvane.Engine;
using Quorvane.Window;

try
{
    var options = Options.Read(args);
    using var session = new Session();
    using var scope = session.Use();
    using var window = new RaylibWindow("Quorvane", options.Width, options.Height);
    if (options.Look != null) return Look.AtAll(options.Look, options.Only, window);
    if (options.Data != null) DataFolder.Path = options.Data;
    using var sound = RaylibSound.Open();
    SoundPlayer.Current.Device = sound;
    var loop = new FrameLoop(window);
    return new Run(options, loop).ToEnd();
}
catch (Exception e) when (e is ArgumentException or NoWindowException or IOException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
