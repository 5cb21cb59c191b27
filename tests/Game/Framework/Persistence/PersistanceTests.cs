namespace Quorvane.Game.Tests;

public class PersistanceTests
{
    public sealed class Category : PersistanceObject
    {
        public string Name { get; set; } = "";
    }

    public sealed class Batch : PersistanceObject;
    public sealed class Class : PersistanceObject;

    public sealed class Node
    {
        public string Name { get; set; } = "";
        public object? Content { get; set; }
        public Node? Next { get; set; }
    }

    [Fact]
    public void Points_travel_as_xml_and_json()
    {
        var point = new Point(1.5, 2) { RoomId = 7 };
        Assert.Equal("<Point X=\"1.5\" Y=\"2\" />", point.Serialize());
        var read = QVObject.Deserialize<Point>(point.Serialize());
        Assert.Equal((1.5, 2.0, 0), (read.X, read.Y, read.RoomId));
        var json = PersistanceObject.DeserializeJson<Point>(point.SerializeJson());
        Assert.Equal((1.5, 2.0, 7), (json.X, json.Y, json.RoomId));
        Assert.ThrowsAny<Exception>(() => QVObject.Deserialize<Category>(point.Serialize()));
    }

    [Fact]
    public void Texts_keep_line_breaks_and_lose_forbidden_characters()
    {
        var text = new Category { Name = "one\ntwo\u0001 &#x41;" }.Serialize();
        Assert.Equal("one\ntwo &#x41;", QVObject.Deserialize<Category>(text).Name);
    }

    [Fact]
    public void A_list_is_written_into_one_element()
    {
        Assert.Equal("<Points></Points>", Array.Empty<Point>().Serialize());
        Assert.Equal("<Batches></Batches>", Array.Empty<Batch>().Serialize());
        Assert.Equal("<Classes></Classes>", Array.Empty<Class>().Serialize());
        Assert.Equal("<Categories><Category Name=\"a\" /></Categories>",
            new[] { new Category { Name = "a" } }.Serialize());
    }

    [Fact]
    public void Copies_are_deep_and_keep_their_shape()
    {
        var first = new Node { Name = "a\u0001", Content = new List<int> { 1, 2 } };
        first.Next = new Node { Content = new Point(1, 2), Next = first };

        var copy = first.DeepClone();
        Assert.NotSame(first, copy);
        Assert.Equal("a\u0001", copy.Name);
        Assert.Equal([1, 2], Assert.IsType<List<int>>(copy.Content));
        Assert.Equal(2, Assert.IsType<Point>(copy.Next!.Content).Y);
        Assert.Same(copy, copy.Next.Next);
    }

    [Theory]
    [InlineData(0, 0, 0, 1, 90)]
    [InlineData(0, 0, -1, 0, 180)]
    [InlineData(1, 1, 0, 0, -135)]
    public void The_angle_of_a_line_is_measured_in_degrees(double x1, double y1, double x2, double y2,
        double degrees) =>
            Assert.Equal(degrees, Point.GetAngleOfLineBetweenTwoPoints(new(x1, y1), new(x2, y2)));
}
