using System;
using System.Collections.Generic;
using System.ComponentModel;
using System.Diagnostics;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using DravNet;
using ProtoBuf;
using Task = System.Threading.Tasks.Task;

namespace DravGame;

/// <summary>
/// The <see cref="Referee"/> of one match. It has a process of its own, which hears of all frames while the match runs, and so knows each result as
/// soon as the players do. One that fails is replaced by another, which catches up.
/// </summary>
/// <param name="start">Starts a referee that reads questions from its input and answers on its output.</param>
sealed class RefereeProcess(Func<Process> start, pb_battle_params match)
{
    /// <summary>Failures after which the match has no referee any more. Each new one costs the machine as much as all frames before.</summary>
    const int MostFailures = 3;

    /// <summary>Clients give up after 15 seconds.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(8);

    /// <summary>All frames so far, for another process.</summary>
    readonly List<byte[]> frames = [];

    /// <summary>One question at a time.</summary>
    Task<RefereeAnswer?> last = Task.FromResult<RefereeAnswer?>(null);

    int failures;
    volatile Process? process;
    volatile bool isDismissed;

    public void Follow(byte[][] news) => Send(news, 0, false);

    /// <summary>How the match has ended for a player; null where the referee has failed.</summary>
    public async Task<RefereeAnswer?> Ask(byte[][] news, long player, bool hasLeft)
    {
        Task<RefereeAnswer?> answer = Send(news, player, hasLeft);
        if (await Task.WhenAny(answer, Task.Delay(patience)) == answer) return await answer;
        MDebug.LogWarning("The referee takes too long");
        Kill();
        return null;
    }

    /// <summary>There are no more questions, which ends it.</summary>
    public void Dismiss()
    {
        isDismissed = true;
        try { process?.StandardInput.Close(); }
        catch (Exception failure) when (failure is IOException or InvalidOperationException) { }
    }

    Task<RefereeAnswer?> Send(byte[][] news, long player, bool hasLeft) =>
        last = last.ContinueWith(_ => Exchange(news, player, hasLeft), TaskScheduler.Default);

    RefereeAnswer? Exchange(byte[][] news, long player, bool hasLeft)
    {
        frames.AddRange(news);
        while (failures < MostFailures && !isDismissed)
        {
            try
            {
                // Read once: another thread may end it meanwhile, and the next one knows nothing yet.
                Process? referee = process;
                var question = new RefereeQuestion { Match = referee is null ? match : null, Player = player, HasLeft = hasLeft };
                question.Frames.AddRange(referee is null ? frames : news);
                RefereeAnswer answer = Exchange(referee ?? (process = Start()), question);
                // It may have been dismissed while it started.
                if (isDismissed) Dismiss();
                return answer;
            }
            catch (Exception failure)
            {
                failures++;
                if (!isDismissed) MDebug.LogWarning("The referee has failed: " + failure.Message);
                Kill();
            }
        }
        return null;
    }

    static RefereeAnswer Exchange(Process referee, RefereeQuestion question)
    {
        Stream questions = referee.StandardInput.BaseStream, answers = referee.StandardOutput.BaseStream;
        Serializer.SerializeWithLengthPrefix(questions, question, PrefixStyle.Fixed32);
        questions.Flush();
        return Serializer.DeserializeWithLengthPrefix<RefereeAnswer>(answers, PrefixStyle.Fixed32) ?? throw new EndOfStreamException("it has ended");
    }

    Process Start()
    {
        Process referee = start();
        referee.ErrorDataReceived += static (_, line) =>
        {
            if (!string.IsNullOrEmpty(line.Data)) MDebug.LogWarning("The referee: " + line.Data);
        };
        referee.BeginErrorReadLine();
        return referee;
    }

    void Kill()
    {
        if (Interlocked.Exchange(ref process, null) is not { } former) return;
        try { former.Kill(); }
        catch (Exception failure) when (failure is InvalidOperationException or Win32Exception) { }
        former.Dispose();
    }
}
