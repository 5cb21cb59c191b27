namespace Quorvane.Game;

/// <summary>The way in which design tables are fetched: by a few bulk requests, or one by one.</summary>
public enum DownloadDesignTypeEnum { Union = 1, Separate = 2 }
