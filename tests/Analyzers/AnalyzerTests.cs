using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Quorvane.Analyzers;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed partial class AnalyzerTests
{
    [PerSession] public static partial int Plain { get; set; }
    [PerSession(Start = 5)] public static partial int Five { get; set; }
    [PerSession(From = nameof(NewList))] public static partial List<string> Names { get; private set; }
    [PerSession] private static partial string Text { get; set; }
    private static List<string> NewList() => ["a"];

    [Fact]
    public void PerSessionPropertiesAreNewInEachSession()
    {
        using (new TestGame())
        {
            (Plain, Five, Text) = (1, 6, "x");
            Names.Add("b");
            Assert.Equal((1, 6, "x", 2), (Plain, Five, Text, Names.Count));
        }
        using (new TestGame()) Assert.Equal((0, 5, "", 1), (Plain, Five, Text, Names.Count));
    }

    [Theory]
    [InlineData("return kept == null;", true)]
    [InlineData("return null != kept;", true)]
    [InlineData("return kept is not null;", true)]
    [InlineData("return kept is { };", true)]
    [InlineData("kept?.Remove(); return true;", true)]
    [InlineData("return (Named ?? kept).Enabled;", true)]
    [InlineData("return kept.IsAlive();", false)]
    [InlineData("kept.OrNone()?.Remove(); return true;", false)]
    [InlineData("var found = Get<Component>(); return found == null;", false)]
    [InlineData("return text == null && Object.Parent == null;", false)]
    public async Task NullTestsOnDestroyablesAreRefused(string body, bool refused) =>
        Assert.Equal(refused ? ["QV0001"] : [], await Check($$"""
            using Quorvane.Engine;
            class Sample : Component { Component kept; string text; Component Named { get; set; } bool Test() { {{body}} } }
            """));

    [Theory]
    [InlineData("static int count;", "QV0003")]
    [InlineData("static string Name { get; set; }", "QV0003")]
    [InlineData("static readonly int count = 1; const int More = 2; static int Always { get; } = 3; int own;", null)]
    [InlineData("object now = System.DateTime.UtcNow;", "QV0002")]
    [InlineData("int Now; int Own() => this.Now;", null)]
    public async Task StateAndTimeOutsideTheSessionAreRefused(string members, string? expected) =>
        Assert.Equal(expected == null ? [] : [expected], await Check($"class Sample {{ {members} }}"));

    private static async Task<string[]> Check(string source)
    {
        var references = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Select(p => MetadataReference.CreateFromFile(p));
        var compilation = CSharpCompilation.Create("Quorvane.Game", [CSharpSyntaxTree.ParseText(source)], references, new(OutputKind.DynamicallyLinkedLibrary));
        var found = await compilation.WithAnalyzers([new LivenessAnalyzer(), new StateAnalyzer()]).GetAnalyzerDiagnosticsAsync();
        return found.Select(d => d.Id).ToArray();
    }
}
