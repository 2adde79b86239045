using System.Collections.Generic;
using System.Linq;

namespace Desktop;

/// <summary>Pixel shaders of the image effects, such as blur, by the name of the shader and the number of the pass.</summary>
static class ImageShaders
{
    const string DepthOfField = "Hidden/Dof/DepthOfFieldHdr";

    const string start = """
        #version 330
        in vec4 colour;
        in vec2 at;
        uniform sampler2D image;
        out vec4 result;

        """;

    /// <summary>Blurs the image along a line of nine pixels; <c>_Parameter.x</c> is the distance from one to the next, in pixels.</summary>
    const string Blur = start + """
        uniform vec4 _Parameter;
        void main() {
            vec2 along = ALONG / vec2(textureSize(image, 0)) * max(_Parameter.x, 0.1);
            result = texture(image, at) * 0.23;
            result += (texture(image, at + along * 1.4) + texture(image, at - along * 1.4)) * 0.32;
            result += (texture(image, at + along * 3.2) + texture(image, at - along * 3.2)) * 0.065;
        }
        """;

    static readonly string across = Blur.Replace("ALONG", "vec2(1.0, 0.0)"), upward = Blur.Replace("ALONG", "vec2(0.0, 1.0)");

    /// <summary>
    /// Keeps only bright pixels, for bloom. <c>_Parameter.z</c> is the brightness above which pixels shine, <c>_Parameter.w</c> the factor on
    /// their light.
    /// </summary>
    const string Shining = start + """
        uniform vec4 _Parameter;
        void main() {
            vec2 pixel = 1.0 / vec2(textureSize(image, 0));
            vec4 sum = texture(image, at + pixel) + texture(image, at - pixel)
                + texture(image, at + pixel * vec2(1.0, -1.0)) + texture(image, at + pixel * vec2(-1.0, 1.0));
            result = max(sum * 0.25 - _Parameter.z, 0.0) * _Parameter.w;
        }
        """;

    const string AddBloom = start + """
        uniform sampler2D _Bloom;
        void main() { result = texture(image, at) + texture(_Bloom, at); }
        """;

    /// <summary>
    /// Replaces colours by those of a colour table: a texture of squares, one for each level of blue, counted in rows from the bottom. Within a square, red
    /// grows to the right and green upward.
    /// </summary>
    const string Grading = start + """
        uniform sampler2D _LutTex;
        uniform float _ScaleRG;
        uniform float _Dim;
        uniform float _Offset;
        vec4 graded(vec3 c, float square) {
            vec2 corner = vec2(mod(square, _Dim), floor(square / _Dim)) / _Dim;
            return texture(_LutTex, corner + c.rg * _ScaleRG + _Offset);
        }
        void main() {
            vec3 c = clamp(texture(image, at).rgb, 0.0, 1.0);
            float blue = c.b * (_Dim * _Dim - 1.0);
            result = mix(graded(c, floor(blue)), graded(c, ceil(blue)), fract(blue));
        }
        """;

    /// <summary>Replaces colours by those of a colour cube: a texture of layers, one for each level of blue, which lie above one another.</summary>
    const string VolumeGrading = start + """
        uniform sampler2D _ClutTex;
        uniform float _Scale;
        uniform float _Offset;
        vec4 graded(vec3 c, float layer) { return texture(_ClutTex, vec2(c.r, (layer + c.g) * 2.0 * _Offset)); }
        void main() {
            vec3 c = clamp(texture(image, at).rgb, 0.0, 1.0);
            float blue = c.b * (0.5 / _Offset - 1.0);
            c = c * _Scale + _Offset;
            result = mix(graded(c, floor(blue)), graded(c, ceil(blue)), fract(blue));
        }
        """;

    const string Distortion = start + """
        uniform sampler2D _DistortionMap;
        uniform float _Strength;
        void main() { result = texture(image, at + (texture(_DistortionMap, at).rg - 0.502) * 0.045 * _Strength); }
        """;

    /// <summary>Finds edges: how much the brightness differs between four points around each pixel.</summary>
    const string Edges = start + """
        uniform vec4 _BlurOffsets;
        float light(vec2 shift) { return dot(texture(image, at + shift / vec2(textureSize(image, 0))).rgb, vec3(0.3, 0.59, 0.11)); }
        void main() {
            vec2 o = _BlurOffsets.xy;
            float a = light(o), b = light(-o), c = light(vec2(o.x, -o.y)), d = light(vec2(-o.x, o.y));
            result = vec4(clamp((max(max(a, b), max(c, d)) - min(min(a, b), min(c, d)) - 0.12) * 3.0, 0.0, 1.0));
        }
        """;

    const string Outline = start + """
        uniform vec4 _OutLineColor;
        void main() { result = vec4(_OutLineColor.rgb, texture(image, at).a * _OutLineColor.a); }
        """;

    const string Plain = start + "void main() { result = texture(image, at); }";

    /// <summary>
    /// Shader function that returns how much a pixel is blurred, from 0 to 1, by its distance from the camera. Parts of <c>_CurveParams</c>: w is the distance
    /// that is in focus, as a share of that of the far plane; y is how far before and behind it the picture stays sharp, as a share of w; z is how fast the
    /// blur grows beyond that.
    /// </summary>
    const string Focus = """
        uniform sampler2D _CameraDepthTexture;
        uniform vec4 _CurveParams;
        uniform vec4 _ProjectionParams;
        float blurred(vec2 place) {
            float near = _ProjectionParams.y, far = _ProjectionParams.z, depth = texture(_CameraDepthTexture, place).r;
            float away = near / (far - depth * (far - near));
            return clamp((abs(away - _CurveParams.w) / max(_CurveParams.w, 0.0001) - _CurveParams.y) * (1.0 + _CurveParams.z) * 2.0, 0.0, 1.0);
        }

        """;

    const string WriteFocus = start + Focus + "void main() { result = vec4(texture(image, at).rgb, blurred(at)); }";

    const string ShowFocus = start + "void main() { result = vec4(vec3(texture(image, at).a), 1.0); }";

    /// <summary>Blurs the image, but leaves sharp pixels out of the average, so that their colours do not run into the blur.</summary>
    const string Blurred = start + """
        uniform vec4 _Offsets;
        void main() {
            vec2 pixel = max(_Offsets.yw, vec2(0.5)) / vec2(textureSize(image, 0));
            vec4 sum = vec4(0.0);
            float weight = 0.0;
            for (int i = 0; i < 4; i++) {
                vec4 c = texture(image, at + pixel * vec2(i < 2 ? 1.0 : -1.0, i % 2 == 0 ? 1.0 : -1.0));
                float w = c.a + 0.05;
                sum += c * w;
                weight += w;
            }
            result = sum / weight;
        }
        """;

    const string Focused = start + """
        uniform sampler2D _LowRez;
        uniform vec4 _Offsets;
        void main() {
            vec4 sharp = texture(image, at);
            vec2 pixel = _Offsets.xy / vec2(textureSize(_LowRez, 0)) * 0.25;
            vec3 soft = vec3(0.0);
            for (int i = 0; i < TAPS; i++) {
                float turn = float(i) * 6.2832 / float(TAPS);
                soft += texture(_LowRez, at + pixel * vec2(cos(turn), sin(turn))).rgb;
            }
            result = vec4(mix(sharp.rgb, soft / float(TAPS), smoothstep(0.0, 0.6, sharp.a)), 1.0);
        }
        """;

    const string Flash = start + """
        uniform sampler2D _MaskTexture;
        uniform vec4 _MaskOffset;
        uniform float _Strength;
        void main() { result = mix(texture(image, at), vec4(1.0), clamp(texture(_MaskTexture, at - _MaskOffset.xy).a * _Strength, 0.0, 1.0)); }
        """;

    static readonly Dictionary<string, Dictionary<int, string>> passes = new()
    {
        ["Hidden/FastBloom"] = new() { [0] = AddBloom, [1] = Shining, [2] = upward, [3] = across, [4] = upward, [5] = across },
        ["Hidden/ColorCorrection2DLut"] = new() { [0] = Grading, [1] = Grading },
        ["Hidden/ColorCorrection3DLut"] = new() { [0] = VolumeGrading, [1] = VolumeGrading },
        ["Hidden/Zolv/Distortion"] = new() { [0] = Distortion },
        ["Hidden/Zolv/OutterLineFill"] = new() { [0] = Plain },
        ["Hidden/Zolv/OutterLineBlurCut"] = new() { [0] = Edges },
        ["Hidden/Zolv/OutterLineComposite"] = new() { [0] = Outline },
        [DepthOfField] = new()
        {
            [0] = WriteFocus, [6] = Blurred, [12] = Focused.Replace("TAPS", "4"), [16] = ShowFocus, [18] = Focused.Replace("TAPS", "10"),
        },
        ["Hidden/FastBlur"] = new() { [3] = upward, [4] = across },
        ["Hidden/Zolv/FlashGrenade"] = new() { [0] = Flash },
    };

    public static readonly IReadOnlyCollection<string> Names = passes.Keys.ToArray();

    /// <summary>Names of the shaders that are fast enough without a graphics processor. The lobby would draw the depth of field in every frame.</summary>
    public static readonly IReadOnlyCollection<string> Cheap = Names.Where(static name => name != DepthOfField).ToArray();

    public static string? Find(string name, int pass) => passes.GetValueOrDefault(name)?.GetValueOrDefault(pass);
}
