using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>A question that people answer at a glance, from quizzes.xml.</summary>
[XmlName("Question")]
internal sealed class QuizQuestion : QVObject
{
    public int QuestionId { get; set; }
    public string QuestionText { get; set; } = "";

    /// <summary>Things or people, as in rewards: "item:5|item:376" or "character:18|character:27".</summary>
    public string Right { get; set; } = "";
    public string Wrong { get; set; } = "";
}
