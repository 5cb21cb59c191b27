/*
 * Opens the disconnect panel in two wordings: one replaces only the message, the other passes
 * three texts, the title being empty.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed class DisconnectedShown : AlertScenario
{
    protected override void Show() =>
        AlertController.ShowDisconnectPanel(messageText: "The game server doesn't answer any more.");
}

public sealed class IdleShown : AlertScenario
{
    protected override void Show() => AlertController.ShowDisconnectPanel(titleText: "", "Wake up captain!", "Reload");
}
