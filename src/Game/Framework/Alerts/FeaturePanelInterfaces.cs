using Quorvane.Engine;

namespace Quorvane.Game;

// Panels of single features that the alert hub shows.

public interface IShipRepairsPanel
{
    void ShowShipRepairsPanel(Action newCloseAction);
    void HideShipRepairsPanel();
    bool IsOpen();
}

public interface ILoginPanel
{
    void ShowLogin(Action? cancelAct);
}

public interface IFeatureLockedPanel
{
    /// <param name="closeAction">Told whether the panel was closed by force.</param>
    /// <param name="newVerificationAction">Gets the code and whom to tell the server's answer.</param>
    void SetContent(string title, string desc, string buttonText, Action? action, Action<bool> closeAction, bool codeVerification,
        Action<string, Action<QVServerMessage?>>? newVerificationAction);

    void ForceClosePanel();
}

public interface IAIItemPanel
{
    void ShowAIItemPanel(QVItem item, GameEntity? newTargetEntity, int newTargetId, AIEntityType entityType, Action<bool> newCloseAction);
    void HidePanel(bool pasted);
    bool IsOpen();
}

public interface IConsentDialogPanel
{
    void ShowConsentPanel(float delay, Action<bool> afterAction);
}

public interface IDisconnectionPanel
{
    void SetTexts(string title, string message, string reconnect);
    void ShowPanel();
    void HidePanel();
    bool IsOpen();
    void ReconnectClicked();
}

public interface IAssetDownloadPanel
{
    AssetFileManager.DownloadPayload? StartDownloadAssets(HashSet<int> requiredFileIDs, int threadLimit, DownloadAssetsCompletionHandler? downloadDel, Action<bool> endAction);
    void ToggleStaticLoadingIndicator(bool shouldShow, string text);
    bool IsOpen();
}

public interface IVSTransitionScreen
{
    /// <summary>Its object shows and isn't faded out.</summary>
    bool IsVisible { get; }

    void UpdateUI(QVBattle? battleModel);
    void ToggleVisibility(bool isShown, Action? endAction);
}

/// <summary>A scene that stops when the player has to prove to be one.</summary>
public interface IAlarmScene
{
    void TriggerAlarm();
}
