namespace Quorvane.Game;

/// <summary>A question that tells players from programs.</summary>
[XmlName("Quiz")]
public partial class QVQuiz : QVObject
{
    public const int MaxOptions = 8;

    public int QuizId { get; set; }
    public QuestionType QuestionType { get; set; }
    public QuizType QuizType { get; set; }
    public int UserId { get; set; }
    public string Question { get; set; } = "";

    /// <summary>The question as a picture in Base64.</summary>
    public string ImageQuestion { get; set; } = "";
    [OrNoDate] public DateTime QuizDate { get; set; } = XmlValues.OriginDate;
    [XmlName("Options")] public string OptionsString { get; set; } = "";

    public List<QVResourceGroup> Options => RewardText.Read(OptionsString);
}
