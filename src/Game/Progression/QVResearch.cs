namespace Quorvane.Game;

/// <summary>The player's progress with a research design, by which the record is found.</summary>
[XmlName("Research")]
public partial class QVResearch : QVObject
{
    public int ResearchId { get; set; }
    public int ShipId { get; set; }
    public int ResearchDesignId { get; set; }
    public DateTime ResearchStartDate { get; set => field = XmlValues.WholeSecond(value); }
    public ResearchState ResearchState { get; set; }

    /// <summary>The server was asked to speed the research up. Until it answers, the research doesn't end.</summary>
    [NotXml] public bool rushedResearch { get; set; }

    public ResearchDesign? ResearchDesign => Designs.Find<ResearchDesign>(ResearchDesignId);

    /// <summary>The seconds until the research ends; below 0 after it.</summary>
    public double ResearchTimeRemaining =>
        (ResearchDesign?.ResearchTime ?? 0) - (SharedManager.CurrentTime() - ResearchStartDate).TotalSeconds;

    /// <summary>
    /// Whether the player has completed the research. An id of 0 means that none is needed, so it counts as completed.
    /// </summary>
    public static bool IsCompleted(int researchDesignId) =>
        researchDesignId == 0 || Designs.Find<QVResearch>(researchDesignId)?.ResearchState == ResearchState.Completed;

    public void MapFrom(QVResearch other)
    {
        ResearchId = other.ResearchId;
        ShipId = other.ShipId;
        ResearchDesignId = other.ResearchDesignId;
        ResearchStartDate = other.ResearchStartDate;
        ResearchState = other.ResearchState;
    }
}
