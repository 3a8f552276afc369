namespace Velmora.Client;

// What the lobby asks of windows that belong to other subjects.

public interface IDonateWindow
{
    void OnReceivedHistory(List<User.DonateData> data, long sum_chip);
    void OnReceivedRanking(List<User.DonateData> data);
}
