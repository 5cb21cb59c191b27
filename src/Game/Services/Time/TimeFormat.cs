namespace Quorvane.Game;

public enum TimeFormat
{
    /// <summary>1d 2h</summary>
    Suffix,

    /// <summary>01:02:00:00</summary>
    NoSuffix,

    /// <summary>1d+</summary>
    Single,
}
