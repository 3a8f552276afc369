/*
 * Plays a built-in film in the role of an ad network and reports its course through the events an
 * IAd owes its caller. An Ad starts loading when it is made and can be shown once Loaded is
 * reported; showing it uses it up. If the film is earned, Earn starts telling the service at once
 * and Close reports the reward before the closing. Waiting is done by routines that yield, so none
 * of the calls block.
 */
using Velmora.Client;
using Velmora.Engine;
using WebRequest = Velmora.Client.WebRequest;

namespace Velmora.Desktop;

/// <summary>The ad network: it shows our own film, and tells the maker's service who has watched it to its end.</summary>
public sealed class AdKit : IAds
{
    public void Start(Action<IReadOnlyList<(string Name, bool Ready)>> done)
    {
        var answer = StandIns.Answer("ads", true);
        Routine.Start(Steps());

        IEnumerable<Wait> Steps()
        {
            yield return Wait.Until(() => answer.IsCompleted);
            done([("Velmora", answer.IsCompletedSuccessfully)]);
        }
    }

    public IAd Load(string unit, AdKind kind, Action<AdEvent, string> report) => new Ad(kind, report);

    sealed class Ad : IAd
    {
        /// <summary>
        /// At worst five tries of 15 s waiting and 20 s pause take 175 s, which stays within the
        /// three minutes promised.
        /// </summary>
        const float LoadSeconds = 0.5f, Patience = 15, Pause = 20;
        const int Tries = 5;

        readonly AdKind _kind;
        Action<AdEvent, string>? _report;
        string _user = "", _data = "";
        bool _earned;

        public bool IsLoaded { get; private set; }

        public Ad(AdKind kind, Action<AdEvent, string> report)
        {
            (_kind, _report) = (kind, report);
            Routine.Start(Load());
        }

        IEnumerable<Wait> Load()
        {
            var answer = StandIns.Answer("ads", true);
            yield return Wait.Seconds(LoadSeconds);
            yield return Wait.Until(() => answer.IsCompleted);
            IsLoaded = answer.IsCompletedSuccessfully;
            // Reports failure as well as success, with the inner error's message or an empty text.
            // After Destroy there is no one to tell and the event is dropped.
            _report?.Invoke(IsLoaded ? AdEvent.Loaded : AdEvent.FailedToLoad, answer.Exception?.InnerException?.Message ?? "");
        }

        /// <summary>
        /// Read at the moment the film is earned, so it has to be called before that.
        /// </summary>
        public void SetServerSide(string user_id, string custom_data) => (_user, _data) = (user_id, custom_data);
        /// <summary>
        /// Only silences the events; a film or a message to the service already under way goes on.
        /// </summary>
        public void Destroy() => _report = null;

        public void Show()
        {
            // Nothing loads again here, so another film needs a new Ad.
            IsLoaded = false;
            _report?.Invoke(AdEvent.Opening, "");
            Film.Play(_kind == AdKind.Rewarded, Earn, Close);
        }

        void Earn()
        {
            _earned = true;
            // Gets the two values as arguments and uses nothing of this Ad, so it can outlive it.
            Routine.Start(TellService(_user, _data));
        }

        /// <summary>What the game says about the reward would have been behind the film.</summary>
        void Close()
        {
            // Depends on Earn having run before the film closes.
            if (_earned)
                _report?.Invoke(AdEvent.EarnedReward, "1 video");
            _report?.Invoke(AdEvent.Closed, "");
        }

        /// <summary>The player was promised the chips within three minutes, so one failure is not the end.</summary>
        static IEnumerable<Wait> TellService(string user, string data)
        {
            for (var left = Tries; left > 0; left--)
            {
                var request = WebRequest.PostForm(Client.Settings.Get("ads_reward"), ("user_id", user), ("custom_data", data));
                var late = Clock.Now + Patience;
                yield return Wait.Until(() => request.Done || Clock.Now > late);
                // Also reached when patience ran out: the old request must not go on beside the
                // next try.
                request.Cancel();
                if (request.Ok)
                    yield break;
                Log.Warning($"The reward for a video is not credited: {request.Error ?? "no answer"}");
                // Refused is refused; only a service in trouble is asked again.
                if (request.Status is >= 400 and < 500)
                    yield break;
                yield return Wait.Seconds(Pause);
            }
        }
    }
}
