namespace Quorvane.Game;

/// <summary>A task that has moved on, with its progress before.</summary>
public sealed record TaskProgress(QVTask task, int lastProgressValue);
