using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What both sides did in a battle, in a few numbers. Each side's report holds what was done to it.</summary>
public sealed class BattleReportPanel : MenuPanel
{
    public Label ownName = null!;
    public Label enemyName = null!;
    public SceneObject table = null!;
    public Template row = null!;

    public void Show(string own, ShipReport ownReport, string enemy, ShipReport enemyReport)
    {
        ownName.Text = own;
        enemyName.Text = enemy;
        Add("Hull damage", static ship => ship.hullDamage / 100);
        Add("Hits", static ship => ship.shotHits + ship.missileHits);
        Add("Missed", static ship => ship.shotDodges + ship.missileDodges);
        Add("Rooms destroyed", static ship => ship.roomReports?.Values.Count(static room => room.isDestroyed) ?? 0);
        Add("Room repairs", static ship => ship.roomReports?.Values.Sum(static room => room.repairedHp) / 100 ?? 0,
            isOwn: true);
        Add("Crew lost", static ship =>
            ship.characterReports?.Values.Count(static member => member is { isDead: true, isAndroid: false }) ?? 0,
                isOwn: true);

        // A ship's report has the damage that it took, which is to the other side's credit. Repairs and losses are its
        // own.
        void Add(string name, Func<ShipReport, double> count, bool isOwn = false)
        {
            var mine = count(isOwn ? ownReport : enemyReport);
            var theirs = count(isOwn ? enemyReport : ownReport);
            if (mine != 0 || theirs != 0) row.Make<BattleReportRow>(table).Show(name.Translate(), mine, theirs);
        }
    }
}
