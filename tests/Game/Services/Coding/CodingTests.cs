/*
 * Checks the formats in which texts travel between game and server: compressed replies, encrypted
 * texts, records nested in JSON as strings, checksums and reported failures. Both ends have to
 * agree on these steps, so several tests compare with fixed results or repeat the steps by hand
 * instead of only going there and back.
 */
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class CodingTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// A text that isn't compressed is no error: it comes back unchanged with success false, and
    /// null becomes an empty text.
    /// </summary>
    [Theory]
    [InlineData("<Ship />", "<Ship />")]
    [InlineData("{}", "{}")]
    [InlineData("", "")]
    [InlineData(null, "")]
    public void Plain_replies_stay_as_they_are(string? text, string expected)
    {
        Assert.Equal(expected, GZipHelper.DecompressToStringFromBase64String(text, out var success));
        Assert.False(success);
    }

    [Fact]
    public void Compressed_replies_unpack()
    {
        var packed = GZipHelper.CompressToBase64String("<Ship Name=\"Zoë 🚀\" />");
        Assert.Equal("<Ship Name=\"Zoë 🚀\" />",
            GZipHelper.DecompressToStringFromBase64String(packed, out var success));
        Assert.True(success);
        Assert.Throws<FormatException>(() => GZipHelper.DecompressToStringFromBase64String("no base64!", out _));
        // This is valid Base64, but its bytes aren't GZip data, hence the other exception.
        Assert.Throws<InvalidDataException>(() => GZipHelper.DecompressToStringFromBase64String("aGVsbG8=", out _));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"a\":\"Zoë 🚀\"}")]
    public void Encrypted_texts_can_be_decrypted(string text)
    {
        var cipher = EncryptionHelper.Encrypt(text, "key");
        // The same text and key give the same cipher, since the IV is derived along with the key
        // and not drawn at random.
        Assert.Equal(cipher, EncryptionHelper.Encrypt(text, "key"));
        Assert.Equal(text, EncryptionHelper.Decrypt(cipher, "key"));
        Assert.Equal(text, text.GenerateEncryptedJSON().DecryptEncryptedJSON());
    }

    [Fact]
    public void Encrypted_texts_survive_being_sent_in_a_URL_but_need_the_right_key()
    {
        // Only the padding gives away a wrong key: one in 256 goes unnoticed, so this one is fixed.
        BuildSettings.Current = BuildSettings.Current with { PayloadSalt = "thirteen-byte" };
        // Only a cipher with a plus sign shows the effect, because decoding a URL turns that sign
        // into a space, which Decrypt has to accept.
        var cipher = Enumerable.Range(0, 100).Select(i => EncryptionHelper.Encrypt("text " + i, "key"))
            .First(c => c.Contains('+', StringComparison.Ordinal));
        Assert.StartsWith("text ", EncryptionHelper.Decrypt(cipher.Replace('+', ' '), "key"));
        // A wrong key gives an empty text, not an exception.
        Assert.Equal("", EncryptionHelper.Decrypt(cipher, "other"));
    }

    /// <summary>The server may be written in any language, so the steps are spelled out.</summary>
    [Fact]
    public void The_cipher_is_the_agreed_one()
    {
        var salt = System.Text.Encoding.UTF8.GetBytes(BuildSettings.Current.PayloadSalt);
        Assert.Equal(13, salt.Length);
        // The 48 bytes are split into 32 for the AES key and 16 for the IV. A change to the salt,
        // rounds, hash or split makes existing ciphers unreadable.
        var derived = Rfc2898DeriveBytes.Pbkdf2("key"u8, salt, 1000, HashAlgorithmName.SHA1, 48);
        using var aes = Aes.Create();
        aes.Key = derived[..32];
        // The text is encrypted as UTF-16 with the low byte first, so each of these letters is
        // followed by a zero byte.
        Assert.Equal("h\0i\0"u8.ToArray(),
            aes.DecryptCbc(Convert.FromBase64String(EncryptionHelper.Encrypt("hi", "key")), derived[32..]));
    }

    private sealed class Event
    {
        [JsonConverter(typeof(StringTypeConverter))] public Content? Message { get; set; }
    }

    private sealed record Content(string Text, List<int> Ids);

    [Fact]
    public void Nested_records_travel_as_texts()
    {
        var json = JsonSerializer.Serialize(new Event { Message = new Content("a \"b\"", [1, 2]) }, Json.Wire);
        Assert.Equal(JsonValueKind.String, JsonDocument.Parse(json).RootElement.GetProperty("Message").ValueKind);
        var read = JsonSerializer.Deserialize<Event>(json, Json.Wire)!.Message!;
        Assert.Equal(("a \"b\"", 2), (read.Text, read.Ids[1]));
        // The text "null" inside the string also stands for a missing record.
        Assert.Null(JsonSerializer.Deserialize<Event>("{\"Message\":\"null\"}", Json.Wire)!.Message);
    }

    /// <summary>
    /// A character outside ASCII counts as 63, the code of the question mark, and a fourth
    /// character is ignored. GetChecksum adds minutes times seconds, so at second 0 the time adds
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("ab", 'a' + 'b')]
    [InlineData("ëabc", 63 + 'a' + 'b')]
    [InlineData("abcd", 'a' + 'b' + 'c')]
    public void A_checksum_adds_up_the_first_three_characters(string token, int expected)
    {
        Assert.Equal(expected, SharedManager.ChecksumPasswordWithString(token));
        Assert.Equal(expected + 59 * 58, SharedManager.GetChecksum(token, new DateTime(2026, 1, 1, 3, 59, 58)));
        Assert.Equal(0, SharedManager.TimeCheckSum(new DateTime(2026, 1, 1, 3, 59, 0)));
    }

    /// <summary>
    /// Either attribute is enough for a message: an empty errorMessage still yields one, and a code
    /// without a text gets the text Unknown.
    /// </summary>
    [Theory]
    [InlineData("<Login errorMessage=\"Banned\" errorCode=\"444\" />", "Banned", ErrorCode.UserAccountBanned)]
    [InlineData("<Login errorMessage=\"\" />", "", ErrorCode.NoError)]
    [InlineData("<Login errorCode=\"444\" />", QVServerMessage.Unknown, (ErrorCode)444)]
    public void Failures_that_the_server_reports(string reply, string? text, ErrorCode code)
    {
        using var reader = XmlReading.Open(reply);
        // In looks at the element the reader stands on, so the reader has to be moved to the root
        // first.
        reader.MoveToContent();
        var message = QVServerMessage.In(reader);
        Assert.Equal(text, message?.Message);
        Assert.Equal(code, message?.ErrorCode ?? ErrorCode.NoError);
    }
}
