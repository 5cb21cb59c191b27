namespace Quorvane.Game;

/// <summary>How design tables come: a few bulk requests, or one for each table.</summary>
public enum DownloadDesignTypeEnum { Union = 1, Separate = 2 }
