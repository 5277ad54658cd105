using System.Diagnostics;

namespace TavinWendle.Tests;

public class SoundTests
{
    private static SoundClip Clip(float seconds = 1, int rate = Mixer.Rate, float climbWithin = 0) =>
        new("clip", rate, [.. Enumerable.Range(0, (int)(seconds * rate)).Select(static i => (short)(8000 * MathF.Sin(i * 0.1f)))])
        {
            ClimbWithin = climbWithin,
            ClimbSteps = 5,
        };

    private static AudioSource Source(SoundClip clip)
    {
        AudioSource source = new() { Clip = clip };
        new SceneObject("source").Add(source);
        return source;
    }

    private static SoundClip Tune(SoundClip clip, string file)
    {
        byte[] tune = TuneBytes.Pack(clip.ToBytes());
        File.WriteAllBytes(file, [1, 2, 3, .. tune]);
        return SoundClip.FromFile("tune", tune, new TuneFile(file, 3 + TuneBytes.HeaderLength, TuneBytes.LengthOf(tune, tune.Length)!.Value));
    }

    private static double Loudness(int samples)
    {
        short[] block = new short[samples * 2];
        Mixer.Current.Read(block);
        return Math.Sqrt(block.Average(static sample => (double)sample * sample));
    }

    [Fact]
    public void A_clip_counts_as_playing_from_the_call_to_its_end()
    {
        using HeadlessGame game = new();
        AudioSource source = Source(Clip(1, rate: 32000));
        source.Time = 0.25f;
        source.Play(delay: 0.5f);
        Assert.True(source.IsPlaying);
        game.Seconds(0.5);
        Assert.Equal(0.25, source.Time, 0.01);
        game.Seconds(0.5);
        Assert.Equal(0.75, source.Time, 0.01);
        game.Seconds(0.3);
        Assert.False(source.IsPlaying);
        Assert.Equal(0, source.Time);
    }

    [Fact]
    public void Muted_music_plays_on()
    {
        using HeadlessGame game = new();
        AudioSource music = Source(Clip());
        music.Loops = true;
        music.Play();
        Assert.InRange(Loudness(22050), 5000, 6500);

        music.Muted = true;
        Loudness(2000);
        Assert.Equal(0, Loudness(2000));
        music.Muted = false;
        Loudness(44100 - 22050 - 4000 + 441);
        Assert.Equal(0.01, music.Time, 0.001);
        Assert.InRange(Loudness(4410), 5000, 6500);

        game.Run.Pause(true);
        // It fades for a moment.
        Loudness(512);
        Assert.Equal(0, Loudness(4410));
        Assert.Equal(0.12, music.Time, 0.005);
    }

    [Fact]
    public void A_pause_makes_no_click()
    {
        using HeadlessGame game = new();
        Source(Clip()).Play();
        List<short> heard = [];
        foreach (bool isPaused in (bool[])[false, true, false])
        {
            game.Run.Pause(isPaused);
            short[] block = new short[2 * 4410];
            Mixer.Current.Read(block);
            heard.AddRange(block.Where(static (_, i) => i % 2 == 0));
        }
        int Steepest(IEnumerable<short> wave) => wave.Zip(wave.Skip(1), static (a, b) => Math.Abs(a - b)).Max();
        Assert.InRange(Steepest(heard), 1, Steepest(heard.Take(4410)) * 1.1);
    }

    [Fact]
    public void A_tune_from_its_file_sounds_like_one_in_memory()
    {
        SoundClip clip = Clip(2.1f, rate: 32000);
        string file = Path.GetTempFileName();
        short[] fromMemory = Play(clip);
        short[] fromFile = Play(Tune(clip, file));
        File.Delete(file);
        Assert.InRange(fromMemory.Zip(fromFile, static (a, b) => Math.Abs(a - b)).Max(), 1, fromMemory.Max() / 20);

        // To its end and on from its beginning, after a jump.
        static short[] Play(SoundClip clip)
        {
            using HeadlessGame game = new();
            AudioSource source = Source(clip);
            source.Loops = true;
            source.Play();
            short[] heard = new short[Mixer.Rate * 10];
            Mixer.Current.Read(heard.AsSpan(0, Mixer.Rate * 5));
            source.Time = 0.9f;
            Mixer.Current.Read(heard.AsSpan(Mixer.Rate * 5));
            return heard;
        }
    }

    [Fact]
    public void A_tune_whose_file_is_gone_plays_to_its_end_in_silence()
    {
        using HeadlessGame game = new();
        string file = Path.GetTempFileName();
        SoundClip tune = Tune(Clip(2.1f, rate: 32000), file);
        File.Delete(file);
        AudioSource first = Source(tune);
        AudioSource second = Source(tune);
        first.Play();
        second.Play();
        second.Stop();
        Assert.Equal(0, Loudness(Mixer.Rate));
        Assert.True(first.IsPlaying);
        Assert.Equal(0, Loudness(Mixer.Rate * 3 / 2));
        Assert.False(first.IsPlaying);
    }

    /// <summary>A slow disk, or a processor with much to do, may keep a tune for longer than a frame.</summary>
    [Fact]
    public async Task Nobody_who_plays_a_sound_waits_for_a_tune()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "only here a file can be made that keeps its reader waiting");
        using HeadlessGame game = new();
        string file = Path.GetTempFileName();
        SoundClip tune = Tune(Clip(2.1f, rate: 32000), file);
        File.Delete(file);
        Process.Start("mkfifo", file).WaitForExit();
        Source(tune).Play();
        AudioSource chime = Source(Clip());
        Mixer mixer = Mixer.Current;
        Task device = Task.Run(() => mixer.Read(new short[2000]), TestContext.Current.CancellationToken);
        await Task.WhenAny(device, Task.Delay(200, TestContext.Current.CancellationToken));
        Assert.False(device.IsCompleted);

        Task player = Task.Run(() => chime.Play(), TestContext.Current.CancellationToken);
        await Task.WhenAny(player, Task.Delay(TimeSpan.FromSeconds(20), TestContext.Current.CancellationToken));
        bool hasPlayed = player.IsCompletedSuccessfully;
        // Whoever still waits for the file learns that it is none, and whoever comes now finds nothing.
        using (File.OpenHandle(file, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite))
        {
            File.Delete(file);
        }
        await Task.WhenAny(device);
        Assert.True(hasPlayed);
    }

    [Fact]
    public void Many_loud_clips_at_once_do_not_break()
    {
        using HeadlessGame game = new();
        SoundClip clip = Clip();
        for (int i = 0; i < 10; i++)
        {
            Source(clip).Play();
        }
        short[] block = new short[2000];
        Mixer.Current.Read(block);

        // A broken wave would stand at full scale for many samples in a row.
        int longest = 0;
        int run = 0;
        for (int i = 2; i < block.Length; i += 2)
        {
            run = block[i] == block[i - 2] && block[i] != 0 ? run + 1 : 0;
            longest = Math.Max(longest, run);
        }
        Assert.InRange(longest, 0, 3);
        Assert.InRange(block.Max(), 25_000, short.MaxValue);
    }

    [Theory]
    [InlineData(0.2, 1.122)]
    [InlineData(0.9, 1)]
    public void Coins_that_keep_coming_climb_the_scale(double pause, double pitch)
    {
        using HeadlessGame game = new();
        SoundClip coin = Clip(2, climbWithin: 0.5f);
        Source(coin).Play();
        Mixer.Current.Skip(pause);
        AudioSource second = Source(coin);
        second.Play();
        Mixer.Current.Skip(1);

        Assert.Equal(pitch, second.Time, 0.001);
    }

    /// <summary>Merges walk up the scale and down again, but the links of a chain only rise.</summary>
    [Theory]
    [InlineData(4, 0, 1, 2, 3, 4, 5, 4, 3)]
    [InlineData(1.25, 0, 1, 2, 3, 4, 5, 6, 7)]
    public void A_chain_of_merges_never_sinks(double pause, params int[] steps)
    {
        using HeadlessGame game = new();
        SoundClip chime = Clip(3, climbWithin: 20);
        List<int> heard = [];
        foreach (int _ in steps)
        {
            AudioSource source = Source(chime);
            source.Play();
            Mixer.Current.Skip(0.25);
            int halfTones = (int)Math.Round(12 * Math.Log2(source.Time / 0.25));
            heard.Add(halfTones / 12 * 5 + Array.IndexOf([0, 2, 4, 7, 9], halfTones % 12));
            Mixer.Current.Skip(pause - 0.25);
        }
        Assert.Equal(steps, heard);
    }

    [Fact]
    public void Music_that_goes_fades()
    {
        using HeadlessGame game = new();
        AudioSource music = Source(Clip(3));
        music.FadeSeconds = 0.5f;
        music.Play();
        double loud = Loudness(4410);
        music.Host.Destroy();
        Loudness(9000);
        Assert.InRange(Loudness(4410) / loud, 0.3, 0.7);
        Loudness(10000);
        Assert.Equal(0, Loudness(4410));
    }

    [Fact]
    public void A_packed_clip_comes_back_whole()
    {
        SoundClip clip = new("coin", 32000, [1, -2, short.MaxValue]) { Variation = 0.04f, ClimbWithin = 0.3f, ClimbSteps = 7 };
        SoundClip read = SoundClip.FromBytes("coin", clip.ToBytes());
        Assert.Equal((32000, 0.04f, 0.3f, 7), (read.Rate, read.Variation, read.ClimbWithin, read.ClimbSteps));
        Assert.Equal(clip.ToBytes(), read.ToBytes());
    }
}
