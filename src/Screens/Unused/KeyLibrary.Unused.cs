using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>The number keys of two selections: 1 has the first, any other the fourth.</summary>
public static class KeyLibrary
{
    public static Key ToKeyCode(int selection) => selection == 1 ? Key.Alpha1 : Key.Alpha4;
}
