namespace Quorvane.Game;

public static class BuildInfo
{
    public const int BUILD_NUMBER = 17284;
}
