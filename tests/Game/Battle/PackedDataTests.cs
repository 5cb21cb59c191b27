using System.Text;

namespace Quorvane.Game.Tests;

public class PackedDataTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    [InlineData(300)]
    [InlineData(70_000)]
    [InlineData(400_000)]
    public void Packed_data_can_be_unpacked_again(int length)
    {
        var random = new Random(length);
        var text = new StringBuilder();
        while (text.Length < length)
            text.Append(random.Next(3) == 0
                ? random.Next().ToString(System.Globalization.CultureInfo.InvariantCulture)
                : "<Room RoomId=\"");
        var data = Encoding.UTF8.GetBytes(text.ToString());
        var packed = PackedData.Pack(data);
        Assert.Equal(data, PackedData.Unpack(packed));
        if (length > 100) Assert.True(packed.Length < data.Length * 0.8);
    }

    [Fact]
    public void Incompressible_data_is_stored_unpacked_and_damaged_data_is_refused()
    {
        byte[] noise = [7, 1, 9];
        Assert.Equal([0, .. noise], PackedData.Pack(noise));
        Assert.Throws<InvalidDataException>(() => PackedData.Unpack([1, 2, 3]));
        Assert.Throws<InvalidDataException>(() => PackedData.Unpack([0xC0, 255, 255, 255, 127, 0]));
        var packed = PackedData.Pack(new byte[1000]);
        Assert.Throws<InvalidDataException>(() => PackedData.Unpack(packed.AsSpan(0, packed.Length - 3)));
    }
}
