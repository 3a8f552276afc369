/*
 * Signs people in to two social services by typed name alone and answers later questions about
 * them. SignIn computes the id from the service and the name, stores the profile under it and
 * issues a token. Me and LineProfile turn that token back into an id and a profile through Bearer,
 * while FacebookPicture goes by the id alone. All three end in Find, which also knows the people
 * that come with the game's contents. Stored profiles and tokens are touched only under
 * world.Gate.
 */
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Velmora.LocalServer;

public sealed record Profile(string Name, string Picture);

/// <summary>
/// Facebook and LINE, as far as the game needs them. Whoever signs in gives a name and chooses one of the pictures; the
/// same name is the same person next time.
/// </summary>
sealed class SocialSignIns(World world)
{
    public async Task LoginToFacebook(HttpContext context)
    {
        // On null SignIn has already written the refusal, so nothing may be added to the response
        // here.
        if (await SignIn(context, "fb") is var (id, token, _))
            await context.Response.WriteAsJsonAsync(new { access_token = token, user_id = id, expires_in = (long)Tokens.Lifetime.TotalSeconds });
    }

    public async Task LoginToLine(HttpContext context)
    {
        if (await SignIn(context, "ln") is var (id, token, profile))
            await context.Response.WriteAsJsonAsync(new { userId = id, displayName = profile.Name, pictureUrl = Picture(context, profile), accessToken = token });
    }

    /// <summary>"/me?fields=id,first_name,gender&access_token=...". What a profile lacks is left out.</summary>
    public async Task Me(HttpContext context)
    {
        if (Bearer("fb", context.Request.Query["access_token"].ToString()) is not var (id, profile))
        {
            await Refuse(context, "Invalid OAuth access token.");
            return;
        }
        var names = profile.Name.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // "Anna Maria Berg" gives first name Anna, middle name Maria and last name Berg; "Anna"
        // alone gives only a first name.
        var all = new Dictionary<string, string> { ["id"] = id, ["name"] = profile.Name, ["first_name"] = names[0] };
        if (names.Length > 2)
            all["middle_name"] = string.Join(' ', names[1..^1]);
        if (names.Length > 1)
            all["last_name"] = names[^1];
        var asked = context.Request.Query["fields"].ToString().Split(',');
        // The id goes out whether asked for or not; a field that is asked for but not known here
        // is passed over.
        await context.Response.WriteAsJsonAsync(all.Where(field => field.Key == "id" || asked.Contains(field.Key)).ToDictionary());
    }

    /// <summary>Where a person's picture is. Part of the address is written as "&#x..;", which the client has to decode.</summary>
    public async Task FacebookPicture(HttpContext context)
    {
        if (Find("fb", context.Request.RouteValues["id"] as string ?? "") is not { } profile)
        {
            await Refuse(context, "There is nobody with that id.");
            return;
        }
        await context.Response.WriteAsJsonAsync(new { data = new { url = Picture(context, profile) + "?size=normal&#x26;of=profile" } });
    }

    public async Task LineProfile(HttpContext context)
    {
        if (Bearer("ln", context.Request.Headers.Authorization.ToString().Replace("Bearer ", "")) is var (id, profile))
            await context.Response.WriteAsJsonAsync(new { userId = id, displayName = profile.Name, pictureUrl = Picture(context, profile) });
        else
            context.Response.StatusCode = 401;
    }

    static string Picture(HttpContext context, Profile profile) => $"{WebServices.Base(context)}/pictures/{profile.Picture}";

    static Task Refuse(HttpContext context, string message)
    {
        context.Response.StatusCode = 400;
        return context.Response.WriteAsJsonAsync(new { error = new { message } });
    }

    async Task<(string Id, string Token, Profile Profile)?> SignIn(HttpContext context, string type)
    {
        var form = await WebServices.Form(context);
        var (name, picture) = (Typed.Line(form["name"].ToString(), 41), form["picture"].ToString());
        // The picture becomes the last part of an address in Picture, so a slash or a question
        // mark must not get in. An empty one passes.
        if (name.Length is 0 or > 40 || picture.Length > 40 || !picture.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '_' or '-'))
        {
            await Refuse(context, "A name of up to 40 letters and the name of a picture, please.");
            return null;
        }
        // Nothing but this text decides who somebody is: "Anna" and "anna" are one person, but the
        // same name has different ids on the two services. Changing the text would cut everybody
        // off from the profile stored before.
        var hash = SHA256.HashData(Encoding.UTF8.GetBytes($"{type} {name.ToLowerInvariant()}"));
        // A remainder of 42 becomes 100000000000042: the leading 1 and the padding keep it at 15
        // digits. The other kind is "u" and the first 16 bytes of the hash as 32 hex digits.
        var id = type == "fb" ? $"1{BitConverter.ToUInt64(hash) % 100_000_000_000_000:d14}" : "u" + Convert.ToHexStringLower(hash)[..32];
        var profile = new Profile(name, picture);
        lock (world.Gate)
        {
            world.Keeper.Must();
            // Signing in again replaces the profile, so the latest spelling and picture count.
            world.State.Profiles[Tokens.Key(type, id)] = profile;
            return (id, world.Tokens.Issue(type, id), profile);
        }
    }

    (string Id, Profile Profile)? Bearer(string type, string token)
    {
        // Both the token and the profile must be found, or the answer is null. Find takes the same
        // lock again, which the thread that holds it may do.
        lock (world.Gate)
            return world.Tokens.Bearer(token, type) is { } id && Find(type, id) is { } profile ? (id, profile) : null;
    }

    Profile? Find(string type, string id)
    {
        // The contents come before the stored profiles and are matched by id whatever the type.
        // Face 7 gives "face07.png".
        if (world.Contents.People.Concat(world.Contents.Racers).FirstOrDefault(person => person.Player.UserName == id) is { } person)
            return new Profile(person.Player.Name, $"face{person.Face:00}.png");
        if (Rankings.FaceOf(world.Contents, id) is { } face)
            return new Profile(id, $"face{face:00}.png");
        // computer players beside the arenas
        if (id is ['b', 'o', 't', >= '1' and <= '6'])
            return new Profile(id, id + ".png");
        lock (world.Gate)
            return world.State.Profiles.GetValueOrDefault(Tokens.Key(type, id));
    }
}
