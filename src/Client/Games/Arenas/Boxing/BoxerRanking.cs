/*
 * Shows the static _BoxerStat as a list of eight rows. The list is read only in UpdateObject,
 * which runs when the ranking is shown, so new data needs another call to appear.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The boxers by the chips that bets on them have won, in the lobby's drawer.</summary>
public sealed partial class BoxerRanking : Component, IBoxerRanking, IUpdate
{
    const int Rows = 8;
    const string Unknown = "???";

    readonly LiveList<Ranked> _Boxer = new(static boxer => boxer.Key, static _ => new RankRow(54, write: static chip => chip < 0 ? Unknown : Helper.ChipText(chip), emblem: false), 6);
    readonly RankingRequest _request = new();

    public static Node Template()
    {
        var ranking = new BoxerRanking();
        return new("UIBoxerRank") { ranking, new Node("List") { ranking._Boxer } };
    }

    protected override void Shown() => UpdateObject();
    public void Update() => _request.CheckExpire();

    /// <summary>
    /// With no data at all the list gets null instead of eight unknown rows.
    /// </summary>
    public void UpdateObject() => _Boxer.Show(_BoxerStat.Count == 0 ? null : [.. Enumerable.Range(0, Rows).Select(RowOf)]);

    /// <summary>
    /// With three boxers, places 0 to 2 are real and 3 to 7 are filled up; their -1 is what the
    /// row's writer turns into "???".
    /// </summary>
    static Ranked RowOf(int place) => place < _BoxerStat.Count && _BoxerStat[place] is var boxer
        ? new(place + 1, place, boxer.name, boxer.chip, Portrait: BoxerLooks.Portrait(boxer.id))
        : new(place + 1, place, Unknown, -1, Portrait: BoxerLooks.Portrait(0));
}
