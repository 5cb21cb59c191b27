using System.Diagnostics;

namespace Quorvane;

/// <summary>
/// This program, to be started once more: through "dotnet" if that is running it, otherwise directly, which needs
/// nothing installed.
/// </summary>
internal static class ThisProgram
{
    public static ProcessStartInfo With(params IEnumerable<string> arguments)
    {
        var path = Environment.ProcessPath!;
        var isHosted = Path.GetFileNameWithoutExtension(path) == "dotnet";
        var program = Path.Combine(AppContext.BaseDirectory, typeof(ThisProgram).Assembly.GetName().Name + ".dll");
        return new ProcessStartInfo(path, isHosted ? [program, .. arguments] : arguments);
    }
}
