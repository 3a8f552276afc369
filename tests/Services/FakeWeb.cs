using System.Net;
using System.Text;
using WebRequest = Velmora.Client.WebRequest;

namespace Velmora.Tests;

/// <summary>Answers all requests at once, in place of the web, and remembers them.</summary>
sealed class FakeWeb
{
    /// <summary>Path and query of each request, with its body after a blank.</summary>
    public readonly List<string> Asked = [];

    /// <summary>Reports of errors, which any test may cause.</summary>
    public readonly List<string> Errors = [];

    readonly List<(string Part, Func<(int Status, byte[] Body)> Answer)> _answers = [];

    public FakeWeb() => WebRequest.Send = Answer;

    /// <summary>What addresses with this part get. The latest line that fits counts; without one it is 404.</summary>
    public FakeWeb On(string part, string body, int status = 200) => On(part, () => (status, Encoding.UTF8.GetBytes(body)));

    public FakeWeb On(string part, Func<(int, byte[])> answer)
    {
        _answers.Insert(0, (part, answer));
        return this;
    }

    public int Count(string part) => Asked.Count(a => a.Contains(part));

    public async Task<HttpResponseMessage> Answer(HttpRequestMessage message, CancellationToken end)
    {
        var address = message.RequestUri!.PathAndQuery;
        (address.StartsWith("/submit/") ? Errors : Asked).Add(message.Content is { } content ? $"{address} {await content.ReadAsStringAsync(end)}" : address);
        var (status, body) = _answers.Find(a => address.Contains(a.Part)).Answer?.Invoke() ?? (404, []);
        return status == 0 ? throw new HttpRequestException("no line") : new((HttpStatusCode)status) { Content = new ByteArrayContent(body) };
    }
}
