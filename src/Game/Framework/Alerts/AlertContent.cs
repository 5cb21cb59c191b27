using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What an alert shows, and what follows it.</summary>
public sealed record AlertContent
{
    public string? Title { get; init; }
    public SpriteDesign? TitleIcon { get; init; }
    public Color? TitleColor { get; init; }
    public string? Message { get; init; }
    public float Width { get; init; } = 264;
    public SpriteDesign? Picture { get; init; }
    public bool IsError { get; init; }
    public List<QVRequirementSet>? Requirements { get; init; }

    /// <summary>Closing it reloads the game. Until then no other alert takes its place.</summary>
    public bool ReloadsGame { get; init; }

    /// <summary>Runs once it is closed, in whatever way.</summary>
    public Action? Closed { get; init; }

    /// <summary>Adds a check box, and is told at the end whether it was ticked.</summary>
    public Action<bool>? CheckBoxClosed { get; init; }
    public string CheckBoxText { get; init; } = "";

    /// <summary>Without a text the button says "OK".</summary>
    public string? ButtonText { get; init; }

    /// <summary>Seconds before the button can be pressed.</summary>
    public float Delay { get; init; }

    /// <summary>A tap outside it closes it, and so does Escape.</summary>
    public bool CanClickOutside { get; init; } = true;

    /// <summary>Escape does nothing while it is open.</summary>
    public bool BlocksShortcuts { get; init; }

    public string? LinkText { get; init; }
    public string? Link { get; init; }
}
