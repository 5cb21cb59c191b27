using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The parts of the window that the device covers. On a computer there are none.</summary>
public static partial class DeviceScreen
{
    /// <summary>
    /// The part free of notches and bars, as shares of the window from its lower left: portrait, then landscape.
    /// </summary>
    private static readonly Dictionary<SimDevice, (Rect Upright, Rect Lying)> Phones = new()
    {
        [SimDevice.iPhoneX] = (new(0, 0.04187192f, 1, 0.9039409f), new(0.05418719f, 0.056f, 0.8916256f, 0.944f)),
        [SimDevice.iPhoneXsMax] = (new(0, 0.03794643f, 1, 0.9129464f),
            new(0.04910714f, 0.05072464f, 0.9017857f, 0.9492754f)),
        [SimDevice.Pixel3XL_LSL] = (new(0, 0, 1, 0.94222975f), new(0, 0, 0.94222975f, 1)),
        [SimDevice.Pixel3XL_LSR] = (new(0, 0, 1, 0.94222975f), new(0.05777027f, 0, 0.94222975f, 1)),
    };

    /// <summary>Shows the game as on this phone.</summary>
    [PerSession] public static partial SimDevice Sim { get; set; }

    /// <summary>The share of the window that an on-screen keyboard covers.</summary>
    [PerSession] public static partial float KeyboardHeightRatio { get; set; }

    /// <summary>Window pixels.</summary>
    public static Rect SafeArea
    {
        get
        {
            var window = Screen.Current.Size;
            if (!Phones.TryGetValue(Sim, out var phone)) return new Rect(0, 0, window.X, window.Y);
            var share = window.X < window.Y ? phone.Upright : phone.Lying;
            return new Rect(share.X * window.X, share.Y * window.Y, share.Width * window.X, share.Height * window.Y);
        }
    }
}
