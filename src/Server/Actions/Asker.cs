using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// While an action runs, records ask about the calling player: prices, limits and requirements are calculated as in the
/// game.
/// </summary>
internal sealed class Asker(Ask ask) : CurrentPlayer
{
    public override int Id => ask.PlayerId;
    public override QVUser? User => ask.PlayerId == 0 ? null : ask.Player;
    public override QVShip? Ship => ask.PlayerId == 0 ? null : ask.ShipOrNull;
    public List<QVResearch> Researches => ask.PlayerId == 0 ? [] : ask.Researches;
    public List<QVAchievement> Achievements => ask.PlayerId == 0 ? [] : ask.Achievements;
    public List<AllianceTask> FleetTasks => ask.PlayerId == 0 ? [] : ask.FleetTasks;
    public override Setting Settings => ask.World.Designs.Settings;
    public override int TaskGracePeriod => ask.World.Designs.Settings.GracePeriod;
    public override bool HasSkin(int skinSetId) =>
        ask.PlayerId != 0 && ask.World.All<UserSkin>(ask.PlayerId).Exists(own => own.SkinSetId == skinSetId);
    public override bool IsAtStarbase => ask.PlayerId != 0 && ask.IsStarbase;
}
