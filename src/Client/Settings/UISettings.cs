/*
 * Reads and writes the player's switches and volumes and applies them to the sounds. A switch
 * leads to one of the OnOff methods, which turns the stored value round through Flip; a slide or a
 * step button leads to SetVolume. Both ways store first, then set the controls silently and call
 * ApplySound. Shown brings the controls up to date with the store when the window opens. The
 * account buttons only open dialogs of DialogBuilder.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The settings, as they open over the title screen, the lobby and the tables. Every change counts and is stored at once.
/// What only some of these places offer comes and goes with them.
/// </summary>
public sealed partial class UISettings : Component, IUpdateLanguage
{
    /// <summary>
    /// Volumes and _Slides are both read at mode − 1, and Shown runs from Music to Talk, so these
    /// numbers must stay 1 to 3 without a gap and in the order of both arrays.
    /// </summary>
    const int Music = 1, Effects = 2, Talk = 3;

    static readonly (string Key, float Standard)[] Volumes = [(Const.SOUND_BGM, Const.VOLUME_BGM), (Const.SOUND_EFFECT, Const.VOLUME_EFFECT), (Const.SOUND_TALK, Const.VOLUME_TALK)];

    readonly Switch _BtnOnOffBG, _BtnMusic, _BtnSFX, _BtnTalk, _BtnVibration, _BtnLoonCard, _BtnAutoSit;
    readonly SliderLook[] _Slides;

    static Storage Storage => Storage.GetInstance();
    static SoundManager Sounds => Game.GetSoundManager();

    UISettings()
    {
        // The handlers pass over the switch's new value, for the stored one is turned round
        // instead. This holds only while switch and store agree, which ShowSwitches sees to.
        _BtnOnOffBG = new(changed: _ => BackgrounOnOff());
        _BtnMusic = new(changed: _ => MusicOnOff());
        _BtnSFX = new(changed: _ => SFXOnOff());
        _BtnTalk = new(changed: _ => TalkOnOff());
        _BtnVibration = new(changed: _ => VibrationOnOff());
        _BtnLoonCard = new(changed: _ => LoonCardOnOff());
        _BtnAutoSit = new(changed: _ => AutoSitOnOff());
        _Slides = [NewSlide(Music), NewSlide(Effects), NewSlide(Talk)];
    }

    public static Node Template() => new("CanvasSettings") { new UISettings() };

    protected override void Shown()
    {
        UIVersion.Check();
        ShowSwitches();
        for (var mode = Music; mode <= Talk; mode++)
            _Slides[mode - 1].Slider.SetSilently(VolumeOf(mode));
        _TextNumberVersion.Text = "V" + Preferences.GetString("new_version", Game.BundleVersion);
        // With nothing stored 1 counts, so the update button shows only when a 0 was stored.
        _BtnVersionUpdate.Active = Preferences.GetInt("IsLatestVersion", 1) == 0;
        ShowPlace();
    }

    /// <summary>
    /// Sets them silently, because a changed handler would turn the stored value round again and
    /// come back here.
    /// </summary>
    void ShowSwitches()
    {
        _BtnOnOffBG.SetSilently(Storage.HightQuanlity);
        _BtnMusic.SetSilently(Storage.SoundMusic);
        _BtnSFX.SetSilently(Storage.SoundEffect);
        _BtnTalk.SetSilently(Storage.SoundTalk);
        _BtnVibration.SetSilently(Storage.Vibrate);
        _BtnLoonCard.SetSilently(Storage.LoonCard);
        _BtnAutoSit.SetSilently(Storage.AutoSit);
    }

    // ---- switches

    public void BackgrounOnOff()
    {
        // Flip comes first, so that the background is given the new value.
        Flip(() => Storage.HightQuanlity = !Storage.HightQuanlity);
        Helper.OnOffBackground(Storage.HightQuanlity);
    }

    public void MusicOnOff() => Flip(() => Storage.SoundMusic = !Storage.SoundMusic);
    public void SFXOnOff() => Flip(() => Storage.SoundEffect = !Storage.SoundEffect);
    public void TalkOnOff() => Flip(() => Storage.SoundTalk = !Storage.SoundTalk);

    public void VibrationOnOff()
    {
        // This is still the old value: the device shakes when vibration is being switched on, not
        // off.
        if (!Storage.Vibrate)
            WindowLoop.Vibrate();
        Flip(() => Storage.Vibrate = !Storage.Vibrate);
    }

    public void LoonCardOnOff() => Flip(() => Storage.LoonCard = !Storage.LoonCard);
    public void AutoSitOnOff() => Flip(() => Storage.AutoSit = !Storage.AutoSit);

    /// <summary>
    /// The click is started before the change, so under the old settings. ShowSwitches then takes
    /// every switch from the store, which also moves the right one when an OnOff method is called
    /// without a touch on it.
    /// </summary>
    void Flip(Action change)
    {
        Sounds.playAudioClip(SoundManager.SoundType.CLICK_MINOR);
        change();
        ShowSwitches();
        ApplySound();
    }

    /// <summary>A group that is switched off keeps its volume, and is silent.</summary>
    static void ApplySound()
    {
        Sounds.SoundSettings();
        Sounds.MusicVolume(Sounds.MusicVolumn);
    }

    // ---- volumes

    public void VolumeUp(int mode) => Step(mode, 0.1f);
    public void VolumeDown(int mode) => Step(mode, -0.1f);

    void Step(int mode, float by)
    {
        // Comes before the click, so that the new volume is already set. For Effects that click is
        // the sample; only Talk needs one of its own. A step up from 0.95 gives 1.05, which
        // SetVolume cuts to 1.
        SetVolume(mode, VolumeOf(mode) + by);
        Sounds.playAudioClip(SoundManager.SoundType.CLICK_MINOR);
        if (mode == Talk)
            Sample(mode);
    }

    SliderLook NewSlide(int mode) => new(changed: volume =>
    {
        // Read before SetVolume overwrites it. A sample comes only when the rounded tenth changes:
        // 0.52 to 0.54 stays at 0.5 and asks for none, 0.54 to 0.56 goes from 0.5 to 0.6 and does.
        var before = MathF.Round(VolumeOf(mode), 1);
        SetVolume(mode, volume);
        if (before != MathF.Round(volume, 1))
            Sample(mode);
    });

    /// <summary>
    /// A volume that was never stored takes its standard value from the table.
    /// </summary>
    static float VolumeOf(int mode) => Preferences.GetFloat(Volumes[mode - 1].Key, Volumes[mode - 1].Standard);

    void SetVolume(int mode, float volume)
    {
        // Without the rounding, ten steps down would not end in silence.
        volume = MathF.Round(Math.Clamp(volume, 0, 1), 3);
        Preferences.Set(Volumes[mode - 1].Key, volume);
        // The step buttons change the volume too, so the slide has to follow; silently, or its
        // handler would call this method again.
        _Slides[mode - 1].Slider.SetSilently(volume);
        ApplySound();
    }

    /// <summary>Lets the player hear the new volume; the music plays on by itself.</summary>
    static void Sample(int mode)
    {
        if (mode == Effects)
            Sounds.playAudioClip(SoundManager.SoundType.CLICK_MINOR);
        else if (mode == Talk)
            Sounds.playDealerTalkClip(SoundManager.DealerTalkType.TALK_D_TIP_1, false, 3, 0);
    }

    // ---- language, help, version

    public static void ReportButton() => Game.ReportProblem();

    public static void UpdateLink() => Game.DoUpdateLink();

    // ---- the account

    /// <summary>Opens it right above these settings.</summary>
    public static void BindAccountButton()
    {
        SoundManager.Click();
        // Without a remote no window opens, only the click is heard.
        DialogBuilder.NewBindAccountWindow(1);
    }

    /// <summary>
    /// Deletes nothing yet: agreeing to this warning opens the dialog that asks for the player's
    /// number, and only a matching number there sends the request.
    /// </summary>
    public static void DeleteAccountButton()
    {
        SoundManager.Click();
        DialogBuilder.NewDialogChoice(new(
            title: "ลบบัญชี",
            content: "1. การลบบัญชีเป็นแบบถาวร และไม่สามารถกู้คืนได้\n2. หลังจากลบบัญชีแล้ว คุณจะไม่สามารถ\nลงชื่อเข้าใช้งาน ID เดิมได้อีก\n3. ระบบจะลบข้อมูลของคุณทั้งหมด เช่น\nข้อมูลเชื่อมต่อเกม, ความคืบหน้า, ไอเทม,\nรายชื่อเพื่อน, สกุลเงิน และการซื้อสินค้า",
            confirmText: "ลบบัญชี",
            onConfirm: static dialog =>
            {
                DialogBuilder.NewDialogConfirmDeleteAccount();
                dialog.DoClose();
            },
            cancelText: "ยกเลิก",
            onCancel: null,
            warns: true), 3, true);
    }
}
