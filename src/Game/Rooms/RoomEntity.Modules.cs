using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The items fitted to a room, in a row along its floor.</summary>
public partial class RoomEntity
{
    public const string FitsNoRoom = "This item can't be fitted to a room.",
        HoldsNoMore = "This room can't hold any more modules.";

    public virtual string ModulePrefabPathString => "ModulePrefabNew";

    public int ModuleCapacity => Room == null || RoomDesign is not { } design ? 0 : ModulesFor(design);

    /// <summary>How many modules a room may hold: research allows them, and one cell stays free.</summary>
    public static int ModulesFor(RoomDesign design) =>
        ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.ModuleCapacity)?.ResearchDesign
            is { } research
        ? Math.Min(Math.Max(design.Columns - 1, 1), research.Argument) : 0;

    /// <summary>Why no room can hold any yet.</summary>
    public static string? ModuleObstacle =>
        ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.ModuleCapacity) != null
            ? null
            : "You must have researched {0}.".Filled(Designs.All<ResearchDesign>().FirstOrDefault(static research =>
                research.ResearchDesignType == ResearchDesignType.ModuleCapacity)?.ResearchName);

    /// <summary>Shows the record's modules again, in the order in which they act.</summary>
    public void ArrangeModules()
    {
        modules.Clear();
        if (!moduleContainer.IsAlive() || Room is not { } room) return;
        moduleContainer.DestroyChildren();
        room.RearrangeModulesByPriority();
        if (Templates.Current.Find(ModulePrefabPathString) is not { } template) return;
        for (var i = 0; i < room.ModuleItems.Count; i++)
        {
            var item = room.ModuleItems[i];
            if (item.ItemDesign is not { } design) continue;
            var module = CreateModule(template, item);
            module.Id = i;
            module.Object.Name = $"{Object.Name}Module{(design.IsDestroyed ? "(Destroyed)" : "")}-{design.ItemDesignName}-{item.ItemId}-{i}({design.Priority})";
            module.InitializeModule(item, this, i);
            module.Object.Active = true;
            modules.Add(module);
        }
    }

    /// <summary>Makes a module's entity. Other scenes override this with a kind of their own.</summary>
    protected virtual ModuleEntity CreateModule(Template modulePrefab, QVItem module) =>
        modulePrefab.Make<ModuleEntity>(moduleContainer, active: false);
}
