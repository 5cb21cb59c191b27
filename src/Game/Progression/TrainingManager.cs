namespace Quorvane.Game;

/// <summary>The training of crew members.</summary>
public partial class TrainingManager : SingletonManager<TrainingManager>
{
    public static TrainingDesign? GetTrainingDesignById(int id) => DesignTables.TrainingDesigns.Find(id);
}
