namespace Quorvane.Game;

/// <summary>What the game asks about its platform. It runs in a window on a computer.</summary>
public static class SharedConfig
{
    public static bool IsUsingWebPlayer => false;

    public static bool HasHardwareKeyboard() => true;
}
