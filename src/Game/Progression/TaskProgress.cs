namespace Quorvane.Game;

/// <summary>A task that has made progress, with its previous value.</summary>
public sealed record TaskProgress(QVTask task, int lastProgressValue);
