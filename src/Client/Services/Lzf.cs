/*
 * Packs bytes into LZF pieces and unpacks them again. Compress looks up each three bytes in a
 * table of their latest place, collects bytes without a match as a run, and writes that run before
 * the next reference so that the order holds. Decompress reverses this and throws
 * InvalidDataException for input that breaks off, points before the start or grows beyond the
 * caller's limit.
 */
namespace Velmora.Client.Qel;

/// <summary>
/// LZF: runs of up to 32 bytes as they are, and references to what stood up to 8 KB before. The first byte of each piece
/// tells which: below 32 a run of one more than that, else three bits of length and five of distance.
/// </summary>
static class Lzf
{
    /// <summary>
    /// The limits follow from the format: 264 is 9 plus the 255 that the extra length byte can
    /// hold, and a distance less one fits 13 bits.
    /// </summary>
    const int LongestRun = 32, LongestMatch = 264, Farthest = 1 << 13;

    public static byte[] Compress(ReadOnlySpan<byte> input)
    {
        var output = new List<byte>(input.Length);
        var seen = new Dictionary<int, int>();
        var run = 0;   // bytes before the place that are not written yet
        var at = 0;
        while (at < input.Length)
        {
            var length = 0;
            var from = -1;
            if (at + 2 < input.Length)
            {
                var three = input[at] << 16 | input[at + 1] << 8 | input[at + 2];
                // The match may run on past the current place: "aaaa" becomes a run of one "a" and
                // a reference of length 3 at distance 1.
                if (seen.TryGetValue(three, out from) && at - from <= Farthest)
                    for (length = 3; length < LongestMatch && at + length < input.Length && input[from + length] == input[at + length];)
                        length++;
                seen[three] = at;
            }
            if (length == 0)
            {
                at++;
                if (++run == LongestRun)
                    WriteRun(input);
                continue;
            }
            WriteRun(input);
            var distance = at - from - 1;
            // Length 20 is stored as 7 here and 11 in the extra byte; Decompress adds 7 + 11 + 2.
            output.Add((byte)(Math.Min(length - 2, 7) << 5 | distance >> 8));
            if (length - 2 >= 7)
                output.Add((byte)(length - 9));
            output.Add((byte)distance);
            at += length;
        }
        WriteRun(input);
        return [.. output];

        void WriteRun(ReadOnlySpan<byte> bytes)
        {
            if (run == 0)
                return;
            output.Add((byte)(run - 1));
            output.AddRange(bytes.Slice(at - run, run));
            run = 0;
        }
    }

    public static byte[] Decompress(ReadOnlySpan<byte> input, int most)
    {
        var output = new List<byte>(input.Length * 2);
        for (var at = 0; at < input.Length;)
        {
            int control = input[at++];
            if (control < LongestRun)
            {
                Check(at + control < input.Length);
                output.AddRange(input.Slice(at, control + 1));
                at += control + 1;
            }
            else
            {
                var length = control >> 5;
                Check(at + (length == 7 ? 1 : 0) < input.Length);
                if (length == 7)
                    length += input[at++];
                var from = output.Count - ((control & 31) << 8 | input[at++]) - 1;
                Check(from >= 0);
                // Copied byte by byte, because a reference may read bytes that this same loop has
                // just added.
                for (var i = 0; i < length + 2; i++)
                    output.Add(output[from + i]);
            }
            // Checked after each piece, so the output exceeds the limit by 264 bytes at most
            // before this throws.
            Check(output.Count <= most);
        }
        return [.. output];

        static void Check(bool sound)
        {
            if (!sound)
                throw new InvalidDataException("It is damaged");
        }
    }
}
